using System.Text;
using Korvu.Records.Calls;
using Version = Quorvell.Server.Version;

namespace Korvu.Server.PlayFab;

/// <summary>Reads the server's settings and tables for one version of the game. Currently unused.</summary>
public sealed class PlayFabTitleDataAdapter(PlayFabServerAdapter serverAdapter)
{
    /// <param name="_key">The key without the version, but with the underscore, such as "_Cards".</param>
    public async Task<string> LoadAsync(string _key, Version _version = default,
        CancellationToken _cancellationToken = default)
    {
        await serverAdapter.VerifyLoggedIn();
        var key = GetVersionText(_version) + _key;
        return (await PlayFabServerAdapter.CallAsync(new GetTitleData([key])))[key];
    }

    public async Task<byte[]> LoadRawAsync(string _key, Version _version = default,
        CancellationToken _cancellationToken = default) =>
        Encoding.UTF8.GetBytes(await LoadAsync(_key, _version, _cancellationToken));

    /// <summary>The result has keys without the version, such as "Cards" instead of "1.2_Cards".</summary>
    public async Task<IReadOnlyDictionary<string, string>> LoadAllAsync(Version _version = default,
        CancellationToken _cancellationToken = default)
    {
        await serverAdapter.VerifyLoggedIn();
        var prefix = GetVersionText(_version);
        var allEntries = await PlayFabServerAdapter.CallAsync(new GetTitleData([]));
        return allEntries.Where(entry => entry.Key.StartsWith(prefix, StringComparison.Ordinal))
            .ToDictionary(entry => entry.Key.Split('_')[1], entry => entry.Value);
    }

    public async Task<IReadOnlyDictionary<string, byte[]>> LoadAllRawAsync(
        Version _version = default, CancellationToken _cancellationToken = default) =>
        (await LoadAllAsync(_version, _cancellationToken)).ToDictionary(entry => entry.Key,
            entry => Encoding.UTF8.GetBytes(entry.Value));

    static string GetVersionText(Version version) =>
        (version == default ? PlayFabServerAdapter.PlayFabVersion.TitleDataVersion : version).VersionString ?? "";
}
