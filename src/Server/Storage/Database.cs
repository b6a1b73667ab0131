using System.Data.Common;
using Dapper;

namespace Korvu.Server.Storage;

/// <summary>
/// Where everything is kept. The SQL is the same for every kind of database; a kind says only how connections are
/// opened and who may write when.
/// </summary>
public abstract class Database : IAsyncDisposable
{
    public static Database Open(ServerOptions options) =>
        options.PostgreSql is { Length: > 0 } connection
            ? new PostgreSqlDatabase(connection)
            : new SqliteDatabase(Path.Combine(options.DataFolder, "korvu.db"));

    /// <summary>
    /// Brings the tables up to date: runs each script of the Migrations folder that this database has not seen. What it has seen of
    /// a newer server, this one would not understand.
    /// </summary>
    public virtual Task PrepareAsync() => WriteAsync(async connection =>
    {
        await connection.ExecuteAsync("CREATE TABLE IF NOT EXISTS SchemaVersions (ScriptName TEXT PRIMARY KEY, Applied TIMESTAMP NOT NULL)");
        var seen = (await connection.QueryAsync<string>("SELECT ScriptName FROM SchemaVersions")).ToHashSet();
        var scripts = typeof(Database).Assembly;
        var known = scripts.GetManifestResourceNames().Where(name => name.EndsWith(".sql")).ToList();
        if (seen.Except(known).Max(StringComparer.Ordinal) is { } unknown)
            throw new InvalidDataException($"A newer server has changed this database ({unknown}). Start that one, or restore the backup from before.");
        foreach (var name in known.Except(seen).Order(StringComparer.Ordinal))
        {
            using var script = new StreamReader(scripts.GetManifestResourceStream(name)!);
            await connection.ExecuteAsync(await script.ReadToEndAsync());
            await connection.ExecuteAsync("INSERT INTO SchemaVersions (ScriptName, Applied) VALUES (@name, CURRENT_TIMESTAMP)", new { name });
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

    /// <summary>Runs <paramref name="write"/> as one transaction: everything it did is kept, or, when it fails, nothing.</summary>
    public Task<T> WriteAsync<T>(Func<DbConnection, Task<T>> write) => InTurnAsync(() => ReadAsync(async connection =>
    {
        await using var transaction = await connection.BeginTransactionAsync();
        var result = await write(connection);
        await transaction.CommitAsync();
        return result;
    }));

    /// <summary>The time in Unix milliseconds by the database's own clock, which is the same for all servers that share it.</summary>
    public abstract string Clock { get; }

    /// <summary>At the end of a SELECT in a transaction: takes the rows for itself, and looks past those that somebody else has.</summary>
    public abstract string SkipLocked { get; }

    /// <summary>After a column: whether its value is in the array that is given under this name.</summary>
    public abstract string IsIn(string array);

    /// <summary>Makes a transaction wait until others that took this turn are done. It must be about nothing that has to outlast the database.</summary>
    public abstract Task TakeTurnAsync(DbConnection connection, string turn);

    public abstract ValueTask DisposeAsync();

    protected abstract Task<DbConnection> ConnectAsync();

    protected virtual ValueTask ReleaseAsync(DbConnection connection) => connection.DisposeAsync();

    protected virtual Task<T> InTurnAsync<T>(Func<Task<T>> transact) => transact();
}
