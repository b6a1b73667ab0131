/*
 * Gives the rest of the server its connections and transactions, while derived classes supply the
 * SQL dialect, locks and connections. ReadAsync and WriteAsync both go through UseConnectionAsync,
 * which obtains a connection for one callback and releases it afterwards; WriteAsync adds a
 * transaction and passes through ScheduleWriteAsync first. ApplyMigrationsAsync brings the tables
 * up to date and must finish before code that relies on them.
 */
using System.Data.Common;
using Dapper;

namespace Korvu.Server.Storage;

/// <summary>The server's database. All SQL must work on both SQLite and PostgreSQL.</summary>
public abstract class Database : IAsyncDisposable
{
    /// <summary>
    /// An empty connection string counts as missing and selects SQLite.
    /// </summary>
    public static Database Open(ServerOptions options) =>
        options.PostgreSql is { Length: > 0 } connectionString
            ? new PostgreSqlDatabase(connectionString)
            : new SqliteDatabase(Path.Combine(options.DataFolder, "korvu.db"));

    /// <summary>
    /// All new scripts and their entries in SchemaVersions share one transaction, so a failing
    /// script leaves none of them recorded.
    /// </summary>
    public virtual Task ApplyMigrationsAsync() => WriteAsync(async connection =>
    {
        await connection.ExecuteAsync(
            "CREATE TABLE IF NOT EXISTS SchemaVersions (ScriptName TEXT PRIMARY KEY, Applied TIMESTAMP NOT NULL)");
        var appliedScripts = (await connection.QueryAsync<string>("SELECT ScriptName FROM SchemaVersions")).ToHashSet();
        var assembly = typeof(Database).Assembly;
        var availableScripts = assembly.GetManifestResourceNames().Where(name => name.EndsWith(".sql")).ToList();
        // Max gives null for an empty sequence of strings, so this throws only if the database
        // lists a script that this assembly does not contain.
        if (appliedScripts.Except(availableScripts).Max(StringComparer.Ordinal) is { } unknownScript)
            throw new InvalidDataException($"A newer server has changed this database ({unknownScript}). "
                + "Start that one, or restore the backup from before.");
        // Scripts run in ordinal order of their names, in which "10" comes before "9", so numbers
        // in names need leading zeros.
        var newScripts = availableScripts.Except(appliedScripts).Order(StringComparer.Ordinal).ToList();
        foreach (var scriptName in newScripts)
        {
            using var reader = new StreamReader(assembly.GetManifestResourceStream(scriptName)!);
            await connection.ExecuteAsync(await reader.ReadToEndAsync());
            await connection.ExecuteAsync(
                "INSERT INTO SchemaVersions (ScriptName, Applied) VALUES (@scriptName, CURRENT_TIMESTAMP)",
                new { scriptName });
        }
        return newScripts.Count;
    });

    public Task<T> ReadAsync<T>(Func<DbConnection, Task<T>> read) => UseConnectionAsync(read);

    /// <summary>
    /// The result is returned only after the commit. If the callback throws, the transaction is
    /// disposed without a commit, which rolls it back.
    /// </summary>
    public Task<T> WriteAsync<T>(Func<DbConnection, Task<T>> write) =>
        ScheduleWriteAsync(() => UseConnectionAsync(async connection =>
        {
            await using var transaction = await connection.BeginTransactionAsync();
            var result = await write(connection);
            await transaction.CommitAsync();
            return result;
        }));

    /// <summary>The SQL expression results in Unix milliseconds.</summary>
    public abstract string CurrentTimeSql { get; }

    public abstract string ForUpdateSkipLockedSql { get; }

    /// <summary>The condition that follows the name of a column, for example "IN @names".</summary>
    public abstract string InArraySql(string parameterName);

    /// <summary>The lock ends with the transaction.</summary>
    public abstract Task LockAsync(DbConnection connection, string key);

    public abstract ValueTask DisposeAsync();

    protected abstract Task<DbConnection> ConnectAsync();

    protected virtual ValueTask ReleaseAsync(DbConnection connection) => connection.DisposeAsync();

    /// <summary>
    /// Wraps the whole write, including obtaining the connection, so an override can delay it
    /// before a connection is taken.
    /// </summary>
    protected virtual Task<T> ScheduleWriteAsync<T>(Func<Task<T>> write) => write();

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
