using Korvu.Engine.Tweens;
using Quorvell.Singleton;

namespace Korvu.Cam;

/// <summary>Makes the match camera tremble, as the ground does under a hard blow.</summary>
public sealed class Camera_Shake : MonoSingleton<Camera_Shake>
{
    const float ReturnTime = 0.2f;

    public Camera cam = null!;
    public Vector3 camStartPos;

    public Camera_Shake() => preventDestroyOnLoad = false;

    public void Play() => Play(0.5f, 1, 10, 90, snapping: false, fadeOut: true);

    public void Play(float duration, float strength, int vibrato, float randomness, bool snapping, bool fadeOut) =>
        Play(duration, new Vector3(strength), vibrato, randomness, snapping, fadeOut);

    public void Play(float duration, Vector3 strength, int vibrato, float randomness, bool snapping, bool fadeOut)
    {
        camStartPos = cam.Object.Position;
        var home = camStartPos;
        cam.Object.ShakePosition(duration, strength, vibrato, randomness, snapping, fadeOut).Then(() => cam.Object.MoveTo(home, ReturnTime));
    }

    /// <summary>Leaves the camera to who wants to place it.</summary>
    public void Stop() => Object.KillTweens();

    protected override void OnCreate()
    {
        cam = Get<Camera>()!;
        base.OnCreate();
    }
}
