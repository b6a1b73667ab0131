/*
 * Offers the same data as text or as raw bytes, either one value by key or all values as a
 * dictionary. Each call names the version it wants.
 */
namespace Quorvell.Server;

/// <summary>Reads settings and tables from the server. Currently unused.</summary>
public interface ITitleDataInterface
{
    Task<string> LoadAsync(string _key, Version _version, CancellationToken _cancel);

    Task<byte[]> LoadRawAsync(string _key, Version _version, CancellationToken _cancel);

    Task<IReadOnlyDictionary<string, string>> LoadAllAsync(Version _version, CancellationToken _cancel);

    Task<IReadOnlyDictionary<string, byte[]>> LoadAllRawAsync(Version _version, CancellationToken _cancel);
}
