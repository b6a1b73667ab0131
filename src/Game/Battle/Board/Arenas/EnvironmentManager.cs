using Korvu.Cam;
using Quorvell.Singleton;

namespace Korvu.Environment;

/// <summary>
/// Creates the arena that the room has selected, and moves the camera so that the board fits into the safe area of the
/// screen.
/// </summary>
public sealed class EnvironmentManager : MonoSingleton<EnvironmentManager>
{
    const float FirstDistance = 9, Step = 0.1f, Room = 3, CameraHeight = 5, MostSteps = 2000;

    public EnvironmentSettings environmentSettings = ArenaTemplates.Settings;

    public EnvironmentManager() => preventDestroyOnLoad = false;

    public EnvironmentId selectedEnvironment { get; private set; }

    public SceneObject? arena { get; private set; }

    public EnvironmentArena? environmentArena { get; private set; }

    public Camera? environmentCamera { get; private set; }

    public Camera? onTopCamera { get; private set; }

    protected override void Start()
    {
        var all = environmentSettings.environments;
        var chosen = GameplayService.HasInstance ? GameplayService.Instance!.enviornmentID : 0;
        selectedEnvironment = KindOf(environmentSettings.debugEnvironment ?? all[chosen < all.Length ? chosen : 0]);
        foreach (var template in all)
            if (KindOf(template) == selectedEnvironment)
            {
                Create(template);
                break;
            }
        World.Screen.Resized += Frame;
    }

    protected override void OnDestroy()
    {
        World.Screen.Resized -= Frame;
        base.OnDestroy();
    }

    /// <summary>Creates an inactive copy of a template to find out which arena it is.</summary>
    static EnvironmentId KindOf(Template template)
    {
        var example = template.Instantiate<EnvironmentArena>(active: false);
        var kind = example.environmentId;
        example.Object.DestroyNow();
        return kind;
    }

    void Create(Template template)
    {
        environmentArena = template.Instantiate<EnvironmentArena>();
        arena = environmentArena.Object;
        environmentCamera = environmentSettings.cameraPrefab.Instantiate<Camera>();
        onTopCamera = environmentSettings.targetingCameraPrefab.Instantiate<Camera>(environmentCamera.Object);
        environmentArena.environmentCamera = environmentCamera;
        (environmentCamera.Lighting, onTopCamera.Lighting) = (environmentArena.lighting, environmentArena.lighting);
        Frame();
    }

    /// <summary>Repeated each time the window is resized.</summary>
    void Frame()
    {
        if (environmentArena is null || !environmentCamera.IsAlive() || !onTopCamera.IsAlive())
            return;
        Camera_Shake.Instance?.Stop();
        var isFlat = environmentArena.cameraType == CameraType.Orthographic;
        (environmentCamera.Orthographic, onTopCamera.Orthographic) = (isFlat, isFlat);
        if (isFlat)
            FrameOrthographic(environmentCamera);
        else
            FramePerspective(environmentCamera, environmentArena);
    }

    void FrameOrthographic(Camera camera)
    {
        camera.Object.Position = new(0, CameraHeight, 0);
        var (safe, reference) = (World.Screen.SafeArea, 2 * Reach(camera.Object.LocalRotation));
        var (screen, board) = (safe.Z / safe.W, reference.X / reference.Z);
        var size = reference.Z / 2 * (screen >= board ? 1 : board / screen);
        foreach (var other in World.FindAll<Camera>())
            other.OrthographicSize = size;
        camera.Object.Position += camera.Object.Position - camera.ScreenToWorld(new(Center(safe), 0));
    }

    void FramePerspective(Camera camera, EnvironmentArena place)
    {
        (camera.FieldOfView, onTopCamera!.FieldOfView) = (place.FOV, place.FOV);
        camera.Object.LocalAngles = new(place.cameraAngle, 0, 0);
        var forward = camera.Object.Forward;
        camera.Object.Position = forward * FirstDistance;
        var corner = Reach(camera.Object.LocalRotation) * 0.99f;
        // If the safe area has no size, the loop would never end.
        for (var i = 0; i < MostSteps && !InSafeArea(corner); i++)
            camera.Object.Position -= forward * Step;
        camera.Object.Position -= forward * Room;
        if (camera.ScreenToRay(Center(World.Screen.SafeArea)).Intersect(Vector3.Zero, -forward) is { } seen)
            camera.Object.Position -= seen;
    }

    /// <summary>
    /// The distance from the centre to the corner of the rectangle that contains the board, after this rotation.
    /// </summary>
    Vector3 Reach(Quaternion rotation)
    {
        var half = environmentSettings.aspectRatioReference / 2;
        return Vector3.Abs(Vector3.Transform(Vector3.UnitX * half.X, rotation))
            + Vector3.Abs(Vector3.Transform(Vector3.UnitY * half.Y, rotation));
    }

    bool InSafeArea(Vector3 point)
    {
        var (seen, screen, safe) =
            (environmentCamera!.WorldToViewport(point), World.Screen.Size, World.Screen.SafeArea);
        return seen.Z > 0 && seen.X > safe.X / screen.X && seen.X < (safe.X + safe.Z) / screen.X
            && seen.Y > safe.Y / screen.Y && seen.Y < (safe.Y + safe.W) / screen.Y;
    }

    static Vector2 Center(Vector4 area) => new(area.X + area.Z / 2, area.Y + area.W / 2);
}
