using Korvu.Engine.Storage;

namespace Korvu.Utilities;

/// <summary>
/// Assets and objects by the key under which the game's resources know them.
/// Idle: <c>Resources</c> has what ships with the game.
/// </summary>
public static class OzlAddressables
{
    public static Task<TObject> LoadAssetAsync<TObject>(string key) where TObject : class =>
        Resources.Load<TObject>(key) is { } asset
        ? Task.FromResult(asset)
        : Task.FromException<TObject>(new InvalidOperationException($"There is no {typeof(TObject).Name} under the key '{key}'."));

    public static async Task<SceneObject> InstantiateAsync(string _key, SceneObject? _parent = null) =>
        (await LoadAssetAsync<Template>(_key)).Instantiate(_parent);

    /// <summary>Assets go by themselves when nobody holds them any more.</summary>
    public static void Release<TObject>(TObject _obj) { }

    public static void ReleaseInstance(SceneObject? _instance) => _instance.OrNone()?.Destroy();
}
