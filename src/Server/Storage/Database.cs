using System.Data.Common;
using Dapper;

namespace Korvu.Server.Storage;

/// <summary>
/// The server's database. The SQL is the same for all kinds. A derived class only determines how connections are opened
/// and who may write when.
/// </summary>
public abstract class Database : IAsyncDisposable
{
    public static Database Open(ServerOptions options) =>
        options.PostgreSql is { Length: > 0 } connection
            ? new PostgreSqlDatabase(connection)
            : new SqliteDatabase(Path.Combine(options.DataFolder, "korvu.db"));

    /// <summary>
    /// Updates the tables by running all migration scripts that this database has not seen. Fails if a newer server has
    /// already changed it.
    /// </summary>
    public virtual Task PrepareAsync() => WriteAsync(async connection =>
    {
        await connection.ExecuteAsync(
            "CREATE TABLE IF NOT EXISTS SchemaVersions (ScriptName TEXT PRIMARY KEY, Applied TIMESTAMP NOT NULL)");
        var seen = (await connection.QueryAsync<string>("SELECT ScriptName FROM SchemaVersions")).ToHashSet();
        var scripts = typeof(Database).Assembly;
        var known = scripts.GetManifestResourceNames().Where(name => name.EndsWith(".sql")).ToList();
        if (seen.Except(known).Max(StringComparer.Ordinal) is { } unknown)
            throw new InvalidDataException($"A newer server has changed this database ({unknown}). Start that one, "
                + "or restore the backup from before.");
        foreach (var name in known.Except(seen).Order(StringComparer.Ordinal))
        {
            using var script = new StreamReader(scripts.GetManifestResourceStream(name)!);
            await connection.ExecuteAsync(await script.ReadToEndAsync());
            await connection.ExecuteAsync(
                "INSERT INTO SchemaVersions (ScriptName, Applied) VALUES (@name, CURRENT_TIMESTAMP)", new { name });
        }
        return true;
    });

    public async Task<T> ReadAsync<T>(Func<DbConnection, Task<T>> read)
    {
        var connection = await ConnectAsync();
        try
        {
            return await read(connection);
        }
        finally
        {
            await ReleaseAsync(connection);
        }
    }

    /// <summary>Runs <paramref name="write"/> as one transaction.</summary>
    public Task<T> WriteAsync<T>(Func<DbConnection, Task<T>> write) => RunWriteAsync(() => ReadAsync(async connection =>
    {
        await using var transaction = await connection.BeginTransactionAsync();
        var result = await write(connection);
        await transaction.CommitAsync();
        return result;
    }));

    /// <summary>
    /// An SQL expression for the current time in Unix milliseconds. It uses the clock of the database, which is the
    /// same for all servers.
    /// </summary>
    public abstract string CurrentTimeSql { get; }

    /// <summary>The end of a SELECT in a transaction. Locks the rows and skips those that others have locked.</summary>
    public abstract string SkipLocked { get; }

    /// <summary>
    /// An SQL condition that follows a column: whether its value is in the array parameter with this name.
    /// </summary>
    public abstract string IsIn(string array);

    /// <summary>
    /// Waits until all other transactions with the same key have ended. Only for data that may be lost if the database
    /// crashes.
    /// </summary>
    public abstract Task LockAsync(DbConnection connection, string key);

    public abstract ValueTask DisposeAsync();

    protected abstract Task<DbConnection> ConnectAsync();

    protected virtual ValueTask ReleaseAsync(DbConnection connection) => connection.DisposeAsync();

    protected virtual Task<T> RunWriteAsync<T>(Func<Task<T>> transact) => transact();
}
