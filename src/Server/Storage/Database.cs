using System.Data.Common;
using Dapper;

namespace Korvu.Server.Storage;

/// <summary>The server's database: either SQLite or PostgreSQL. SQL in other classes must work in both.</summary>
public abstract class Database : IAsyncDisposable
{
    public static Database Open(ServerOptions options) =>
        options.PostgreSql is { Length: > 0 } connectionString
            ? new PostgreSqlDatabase(connectionString)
            : new SqliteDatabase(Path.Combine(options.DataFolder, "korvu.db"));

    /// <summary>
    /// Runs all migration scripts that have not run in this database yet. Fails if a newer server has already changed
    /// the database.
    /// </summary>
    public virtual Task UpdateTablesAsync() => WriteAsync(async connection =>
    {
        await connection.ExecuteAsync(
            "CREATE TABLE IF NOT EXISTS SchemaVersions (ScriptName TEXT PRIMARY KEY, Applied TIMESTAMP NOT NULL)");
        var appliedScripts = (await connection.QueryAsync<string>("SELECT ScriptName FROM SchemaVersions")).ToHashSet();
        var assembly = typeof(Database).Assembly;
        var availableScripts = assembly.GetManifestResourceNames().Where(name => name.EndsWith(".sql")).ToList();
        if (appliedScripts.Except(availableScripts).Max(StringComparer.Ordinal) is { } newerScript)
            throw new InvalidDataException($"A newer server has changed this database ({newerScript}). Start that one, "
                + "or restore the backup from before.");
        foreach (var name in availableScripts.Except(appliedScripts).Order(StringComparer.Ordinal))
        {
            using var script = new StreamReader(assembly.GetManifestResourceStream(name)!);
            await connection.ExecuteAsync(await script.ReadToEndAsync());
            await connection.ExecuteAsync(
                "INSERT INTO SchemaVersions (ScriptName, Applied) VALUES (@name, CURRENT_TIMESTAMP)", new { name });
        }
        return true;
    });

    public Task<T> ReadAsync<T>(Func<DbConnection, Task<T>> read) => UseConnectionAsync(read);

    /// <summary>Runs <paramref name="write"/> as one transaction.</summary>
    public Task<T> WriteAsync<T>(Func<DbConnection, Task<T>> write) =>
        RunTransactionAsync(() => UseConnectionAsync(async connection =>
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

    /// <summary>
    /// SQL to add at the end of a query. It locks the rows found, and skips rows that other transactions have locked.
    /// </summary>
    public abstract string SkipLockedSql { get; }

    /// <summary>Returns SQL that follows a column name and checks whether the column's value is in an array.</summary>
    /// <param name="array">The name of the query parameter with the array.</param>
    public abstract string IsInSql(string array);

    /// <summary>
    /// Locks a key until the current transaction ends, after waiting for other transactions that have locked it. Such
    /// transactions do not wait for the disk, so the latest ones may be lost if the database crashes.
    /// </summary>
    public abstract Task LockAsync(DbConnection connection, string key);

    public abstract ValueTask DisposeAsync();

    protected abstract Task<DbConnection> ConnectAsync();

    protected virtual ValueTask ReleaseAsync(DbConnection connection) => connection.DisposeAsync();

    /// <summary>Runs a transaction at once. A database with only one writer lets it wait for its turn.</summary>
    protected virtual Task<T> RunTransactionAsync<T>(Func<Task<T>> transact) => transact();

    async Task<T> UseConnectionAsync<T>(Func<DbConnection, Task<T>> use)
    {
        var connection = await ConnectAsync();
        try
        {
            return await use(connection);
        }
        finally
        {
            await ReleaseAsync(connection);
        }
    }
}
