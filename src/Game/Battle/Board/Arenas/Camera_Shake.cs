using Korvu.Engine.Tweens;
using Quorvell.Singleton;

namespace Korvu.Cam;

/// <summary>Shakes the finished picture of a match. The camera does not move.</summary>
public sealed class Camera_Shake : MonoSingleton<Camera_Shake>
{
    const float ReturnSeconds = 0.2f, UnitsPerScreenHeight = 10.8f, StrengthFactor = 0.4f;

    public Camera cam = null!;

    /// <summary>The position of <see cref="offsetObject"/> when the last shake began.</summary>
    public Vector3 camStartPos;

    /// <summary>An empty object that is shaken. Its position shifts the picture.</summary>
    SceneObject offsetObject = null!;

    public Camera_Shake() => preventDestroyOnLoad = false;

    public void Play() =>
        Play(duration: 0.5f, strength: 1, vibrato: 10, randomness: 90, snapping: false, fadeOut: true);

    public void Play(float duration, float strength, int vibrato, float randomness, bool snapping, bool fadeOut) =>
        Play(duration, new Vector3(strength), vibrato, randomness, snapping, fadeOut);

    public void Play(float duration, Vector3 strength, int vibrato, float randomness, bool snapping, bool fadeOut)
    {
        camStartPos = offsetObject.Position;
        // If an earlier shake is still running, the new shake starts and ends off-centre. So the object returns to the
        // centre after every shake.
        offsetObject.ShakePosition(duration, strength, vibrato, randomness, snapping, fadeOut)
            .Then(() => offsetObject.MoveLocalTo(Vector3.Zero, ReturnSeconds));
    }

    public void Stop()
    {
        offsetObject.KillTweens();
        offsetObject.LocalPosition = default;
    }

    protected override void Update() =>
        World.Stage.ShakeOffsetInScreenHeights = new Vector2(-offsetObject.LocalPosition.X,
            -offsetObject.LocalPosition.Y)
            * StrengthFactor / UnitsPerScreenHeight;

    protected override void OnDestroy()
    {
        World.Stage.ShakeOffsetInScreenHeights = default;
        base.OnDestroy();
    }

    protected override void OnCreate()
    {
        (cam, offsetObject) = (Get<Camera>()!, new SceneObject("Tremor", Object));
        base.OnCreate();
    }
}
