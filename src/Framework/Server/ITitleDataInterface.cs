namespace Quorvell.Server;

/// <summary>Reads the server's settings and tables, which are the same for all players. Currently unused.</summary>
public interface ITitleDataInterface
{
    Task<string> LoadAsync(string _key, Version _version, CancellationToken _cancel);

    Task<byte[]> LoadRawAsync(string _key, Version _version, CancellationToken _cancel);

    Task<IReadOnlyDictionary<string, string>> LoadAllAsync(Version _version, CancellationToken _cancel);

    Task<IReadOnlyDictionary<string, byte[]>> LoadAllRawAsync(Version _version, CancellationToken _cancel);
}
