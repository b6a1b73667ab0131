/*
 * Loads assets from Resources behind methods that return tasks. The loading itself runs
 * synchronously, so LoadAssetAsync returns a task that is already finished.
 */
using Korvu.Engine.Storage;

namespace Korvu.Utilities;

/// <summary>Currently unused.</summary>
public static class OzlAddressables
{
    public static Task<TObject> LoadAssetAsync<TObject>(string key) where TObject : class
    {
        if (Resources.Load<TObject>(key) is { } asset)
            return Task.FromResult(asset);
        // A missing asset gives a failed task, not an exception at the call, so the error shows up
        // when the task is awaited.
        return Task.FromException<TObject>(
            new InvalidOperationException($"There is no {typeof(TObject).Name} under the key '{key}'."));
    }

    public static async Task<SceneObject> InstantiateAsync(string _key, SceneObject? _parent = null) =>
        (await LoadAssetAsync<Template>(_key)).Instantiate(_parent);

    public static void Release<TObject>(TObject _obj) { }

    public static void ReleaseInstance(SceneObject? _instance) => _instance.NullIfDestroyed()?.Destroy();
}
