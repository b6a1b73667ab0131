using Korvu.Engine.Storage;

namespace Korvu.Utilities;

/// <summary>
/// Loads assets and objects by key. Currently unused: <c>Resources</c> loads everything that ships with the game.
/// </summary>
public static class OzlAddressables
{
    public static Task<TObject> LoadAssetAsync<TObject>(string key) where TObject : class
    {
        if (Resources.Load<TObject>(key) is { } asset)
            return Task.FromResult(asset);
        return Task.FromException<TObject>(
            new InvalidOperationException($"There is no {typeof(TObject).Name} under the key '{key}'."));
    }

    public static async Task<SceneObject> InstantiateAsync(string _key, SceneObject? _parent = null) =>
        (await LoadAssetAsync<Template>(_key)).Instantiate(_parent);

    /// <summary>Has no effect, because unused assets are collected automatically.</summary>
    public static void Release<TObject>(TObject _obj) { }

    public static void ReleaseInstance(SceneObject? _instance) => _instance.OrNull()?.Destroy();
}
