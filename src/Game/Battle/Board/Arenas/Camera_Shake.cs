using Korvu.Engine.Tweens;
using Quorvell.Singleton;

namespace Korvu.Cam;

/// <summary>Shakes the screen during a match. This moves the finished picture and not the camera.</summary>
public sealed class Camera_Shake : MonoSingleton<Camera_Shake>
{
    const float ReturnTime = 0.2f, VisibleHeight = 10.8f;

    /// <summary>Reduces all movements to a comfortable strength.</summary>
    const float StrengthFactor = 0.4f;

    public Camera cam = null!;

    /// <summary>The position of <see cref="shakenObject"/> when the last shake began.</summary>
    public Vector3 camStartPos;

    SceneObject shakenObject = null!;

    public Camera_Shake() => preventDestroyOnLoad = false;

    public void Play() => Play(0.5f, 1, 10, 90, snapping: false, fadeOut: true);

    public void Play(float duration, float strength, int vibrato, float randomness, bool snapping, bool fadeOut) =>
        Play(duration, new Vector3(strength), vibrato, randomness, snapping, fadeOut);

    public void Play(float duration, Vector3 strength, int vibrato, float randomness, bool snapping, bool fadeOut)
    {
        camStartPos = shakenObject.Position;
        // A shake that starts during another one does not end at the centre, so the picture is moved back to it.
        shakenObject.ShakePosition(duration, strength, vibrato, randomness, snapping, fadeOut)
            .Then(() => shakenObject.MoveLocalTo(Vector3.Zero, ReturnTime));
    }

    /// <summary>Stops shaking and returns the picture to the centre.</summary>
    public void Stop()
    {
        shakenObject.KillTweens();
        shakenObject.LocalPosition = default;
    }

    protected override void Update() =>
        World.Stage.ShakeOffset = new Vector2(-shakenObject.LocalPosition.X, -shakenObject.LocalPosition.Y)
            * StrengthFactor / VisibleHeight;

    protected override void OnDestroy()
    {
        World.Stage.ShakeOffset = default;
        base.OnDestroy();
    }

    protected override void OnCreate()
    {
        (cam, shakenObject) = (Get<Camera>()!, new SceneObject("Tremor", Object));
        base.OnCreate();
    }
}
