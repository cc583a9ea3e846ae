#pragma once

#include "base/Data.h"
#include "base/Reading.h"

#include <memory>
#include <set>

/// Keeps the config tables of the game that runs. `Table.h` tells how a feature names and reads one.
class Tables {
public:
    /// The file of the table "soldier" is "soldier.json". The first folder with a readable copy wins.
    explicit Tables(std::vector<std::string> folders);
    ~Tables();
    Tables(const Tables&) = delete;
    Tables& operator=(const Tables&) = delete;

    /// Reads every table that the program names: so a test finds the slips in our own files.
    void readAll();

private:
    friend class NamedTable;

    std::vector<std::string> folders_;
    std::vector<std::shared_ptr<void>> contents_;  ///< by the number of the table
    Tables* outer_;
};

/// What all tables have in common, whatever their rows.
class NamedTable {
public:
    explicit NamedTable(std::string name);
    virtual ~NamedTable();
    NamedTable(const NamedTable&) = delete;
    NamedTable& operator=(const NamedTable&) = delete;

    const std::string& name() const { return name_; }

protected:
    /// What `read` made, in the tables of the game that runs.
    void* content() const;
    virtual std::shared_ptr<void> read(const Data& file) const = 0;
    virtual void readAll() const { content(); }

private:
    friend class Tables;
    Data readFile(const std::vector<std::string>& folders) const;

    std::string name_;
    std::size_t number_;
};

/// Logs what is wrong with the rows of one table, an unknown field only once.
class RowReport {
public:
    /// False when the row must be left out.
    bool accepts(const Reading& row);

private:
    std::set<std::string> unknownFields_;
};
