using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Service;

/// <summary>
/// The service's one file. Statements are written as interpolated texts, and every hole becomes a parameter:
/// <c>db.Run($"DELETE FROM letters WHERE id = {id}")</c>. Dates are kept as unix seconds.
/// </summary>
public sealed class Database : IDisposable
{
    const int PageSize = 8192;

    /// <summary>SQLite's number for what it counts of a connection.</summary>
    const int PagesWritten = 9;

    /// <summary>How much the log takes before it is moved into the file, and how much before writers wait for that.</summary>
    const int DuePages = (48 << 20) / PageSize, MostPages = (72 << 20) / PageSize;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> prepared = [];
    readonly Lock turn = new();
    Task checkpoint = Task.CompletedTask;

    /// <summary>In the log since it was last moved. A service that was killed may have left a long one.</summary>
    int loggedPages = DuePages;

    /// <summary>The log holds something that has to be gone from it.</summary>
    bool hasDeleted;

    public Database(string path)
    {
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true }.ToString());
        try
        {
            connection.Open();
            // What is committed survives the end of the process at any moment; only a power cut can cost the last seconds. What is deleted is overwritten.
            Script($"""
                PRAGMA page_size = {PageSize};
                PRAGMA journal_mode = WAL;
                PRAGMA wal_autocheckpoint = 0;
                PRAGMA synchronous = NORMAL;
                PRAGMA secure_delete = ON;
                CREATE TABLE IF NOT EXISTS schema_versions (feature TEXT PRIMARY KEY, version INTEGER NOT NULL);
                """);
        }
        catch (SqliteException)
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>One caller at a time; all that it writes counts, or nothing if it throws.</summary>
    public T Transact<T>(Func<T> work)
    {
        if (Volatile.Read(ref loggedPages) > MostPages)
            Task.WaitAny(checkpoint);
        lock (turn)
        {
            Run($"BEGIN IMMEDIATE");
            try
            {
                var result = work();
                Run($"COMMIT");
                raw.sqlite3_db_status(connection.Handle, PagesWritten, out var written, out _, resetFlg: 1);
                loggedPages += written;
                if ((hasDeleted || loggedPages > DuePages) && checkpoint.IsCompleted)
                    checkpoint = Task.Factory.StartNew(Checkpoint, TaskCreationOptions.LongRunning);
                return result;
            }
            finally
            {
                // Some failures, such as a full disk, end the transaction by themselves.
                if (raw.sqlite3_get_autocommit(connection.Handle) == 0)
                    Run($"ROLLBACK");
            }
        }
    }

    /// <summary>Runs the steps that this file has not seen yet.</summary>
    /// <exception cref="InvalidDataException">It has seen more: a newer service wrote it.</exception>
    internal void Migrate(string feature, string[] steps) => Transact(() =>
    {
        var version = (int)Value<long>($"SELECT version FROM schema_versions WHERE feature = {feature}");
        if (version > steps.Length)
            throw new InvalidDataException($"{connection.DataSource} was written by a newer service: it has version {version} of {feature}");
        Array.ForEach(steps[version..], Script);
        return version < steps.Length ? Run($"INSERT OR REPLACE INTO schema_versions VALUES ({feature}, {steps.Length})") : 0;
    });

    /// <summary>After this transaction the log is emptied, so that nothing of what was deleted stays readable in it.</summary>
    public void ForgetDeleted() => hasDeleted = true;

    /// <summary>Gives the number of rows that it changed.</summary>
    public int Run(FormattableString statement) => Command(statement).ExecuteNonQuery();

    /// <summary>The first column of the first row, as a long, double, string or bytes; the default when there is none.</summary>
    public T? Value<T>(FormattableString query) => Command(query).ExecuteScalar() is not (null or DBNull) and var value ? (T)value : default;

    public List<T> Rows<T>(FormattableString query, Func<SqliteDataReader, T> read)
    {
        using var reader = Command(query).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    public void Dispose()
    {
        Task.WaitAny(checkpoint);
        lock (turn)
            connection.Dispose();
    }

    // Moving the log into the file waits for the disk, so most of it is done beside the requests. The rest has to be done between two of them,
    // or the log would never be used anew. What a failure leaves undone is done next time.
    void Checkpoint()
    {
        using var beside = new SqliteConnection(connection.ConnectionString);
        beside.Open();
        using var command = new SqliteCommand("PRAGMA wal_checkpoint(PASSIVE)", beside);
        command.ExecuteNonQuery();
        command.ExecuteNonQuery();
        lock (turn)
        {
            // An emptied log has to get its place on the disk again, which slows the next writers down.
            if (hasDeleted)
                command.CommandText = "PRAGMA wal_checkpoint(TRUNCATE)";
            command.ExecuteNonQuery();
            (loggedPages, hasDeleted) = (0, false);
        }
    }

    void Script(string statements)
    {
        using var command = new SqliteCommand(statements, connection);
        command.ExecuteNonQuery();
    }

    SqliteCommand Command(FormattableString statement)
    {
        if (!prepared.TryGetValue(statement.Format, out var command))
        {
            var names = Enumerable.Range(0, statement.ArgumentCount).Select(i => $"$p{i}").ToArray();
            prepared[statement.Format] = command = new SqliteCommand(string.Format(statement.Format, names), connection);
            command.Parameters.AddRange(names.Select(name => new SqliteParameter(name, null)));
        }
        for (var i = 0; i < statement.ArgumentCount; i++)
            command.Parameters[i].Value = statement.GetArgument(i) is DateTime date ? date.ToUnixSeconds() : statement.GetArgument(i) ?? DBNull.Value;
        return command;
    }
}

public static class UnixTime
{
    public static long ToUnixSeconds(this DateTime utc) => (utc - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;
}
