using Korvu.Engine.Storage;

namespace Korvu.Utilities;

/// <summary>Loads assets and objects by key. Currently unused: the game uses <c>Resources</c>.</summary>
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

    /// <summary>Has no effect, because the memory of unused assets is freed automatically.</summary>
    public static void Release<TObject>(TObject _obj) { }

    public static void ReleaseInstance(SceneObject? _instance) => _instance.NullIfDestroyed()?.Destroy();
}
