/*
 * Shakes the contents of canvases, either those named by the caller or the whole set. The
 * component survives scene changes and is reached through `Instance`. After a scene has loaded,
 * `FindCanvases` rebuilds the dictionary that `Play` reads, and `AddCanvas` and `RemoveCanvas`
 * change it in between.
 */
using Korvu.Cam;

namespace Korvu.Game.Screens.Popups;

/// <summary>Currently unused.</summary>
public sealed class UI_Shake : Component
{
    /// <summary>
    /// The key is the name of the parent, not of the object that shakes. Two parents with the same
    /// name share one entry, and the one added later wins.
    /// </summary>
    readonly Dictionary<string, SceneObject> canvasTransforms = [];

    public static UI_Shake? Instance { get; private set; }

    public void Play() => Play(0.5f, 1);

    public void Play(float duration, float strength, int vibrato = 10, float randomness = 90,
        bool snapping = false, bool fadeOut = true,
        params string[] targetCanvas) =>
            Play(duration, new Vector3(strength), vibrato, randomness, snapping, fadeOut, targetCanvas);

    /// <param name="targetCanvas">Names of canvases. If there are none, all canvases shake.</param>
    public void Play(float duration, Vector3 strength, int vibrato = 10, float randomness = 90,
        bool snapping = false, bool fadeOut = true,
        params string[] targetCanvas)
    {
        if (canvasTransforms.Count == 0)
        {
            Log.Warning("No Canvases Found");
            return;
        }
        // A target can be destroyed without `RemoveCanvas` being called, so it is checked before
        // it is moved.
        foreach (var (name, target) in canvasTransforms)
            if (target.IsAlive() && (targetCanvas.Length == 0 || targetCanvas.Contains(name)))
                target.ShakePosition(duration, strength, vibrato, randomness, snapping, fadeOut);
    }

    public void AddCanvas(SceneObject canvas)
    {
        if (canvas.Parent is { } parent)
            canvasTransforms[parent.Name] = canvas;
    }

    public void RemoveCanvas(SceneObject canvas)
    {
        if (canvas.Parent is { } parent)
            canvasTransforms.Remove(parent.Name);
    }

    protected override void OnCreate()
    {
        Instance = this;
        Object.KeepAcrossScenes();
        // `OnDestroy` must remove this handler, because the event would otherwise keep calling a
        // destroyed component.
        World.SceneLoaded += FindCanvases;
        FindCanvases(Object.Scene);
    }

    protected override void OnDestroy() => World.SceneLoaded -= FindCanvases;

    void FindCanvases(Scene loadedScene)
    {
        // This also drops entries added by `AddCanvas`, unless the search below finds them again.
        canvasTransforms.Clear();
        foreach (var canvas in World.FindAll<Canvas>())
            if (canvas.Object.Find("Offset") is { } offset)
                AddCanvas(offset);
    }
}
