using Korvu.Cam;
using Quorvell.Singleton;

namespace Korvu.Environment;

/// <summary>Creates the arena of a match, and moves the camera so that the whole board is visible.</summary>
public sealed class EnvironmentManager : MonoSingleton<EnvironmentManager>
{
    const float StartDepth = 9, StepSize = 0.1f, ExtraDistance = 3, CameraHeight = 5, MaxSteps = 2000;

    public EnvironmentSettings environmentSettings = ArenaTemplates.Settings;

    public EnvironmentManager() => preventDestroyOnLoad = false;

    public EnvironmentId selectedEnvironment { get; private set; }

    public SceneObject? arena { get; private set; }

    public EnvironmentArena? environmentArena { get; private set; }

    public Camera? environmentCamera { get; private set; }

    public Camera? onTopCamera { get; private set; }

    protected override void Start()
    {
        var templates = environmentSettings.environments;
        var index = GameplayService.HasInstance ? GameplayService.Instance!.enviornmentID : 0;
        selectedEnvironment = GetId(environmentSettings.debugEnvironment
            ?? templates[index < templates.Length ? index : 0]);
        foreach (var template in templates)
            if (GetId(template) == selectedEnvironment)
            {
                Create(template);
                break;
            }
        World.Screen.Resized += FitCamera;
    }

    protected override void OnDestroy()
    {
        World.Screen.Resized -= FitCamera;
        base.OnDestroy();
    }

    /// <summary>Creates an inactive copy of a template to find out which arena it is.</summary>
    static EnvironmentId GetId(Template template)
    {
        var inactiveCopy = template.Instantiate<EnvironmentArena>(active: false);
        var id = inactiveCopy.environmentId;
        inactiveCopy.Object.DestroyNow();
        return id;
    }

    void Create(Template template)
    {
        environmentArena = template.Instantiate<EnvironmentArena>();
        arena = environmentArena.Object;
        environmentCamera = environmentSettings.cameraPrefab.Instantiate<Camera>();
        onTopCamera = environmentSettings.targetingCameraPrefab.Instantiate<Camera>(environmentCamera.Object);
        environmentArena.environmentCamera = environmentCamera;
        (environmentCamera.Lighting, onTopCamera.Lighting) = (environmentArena.lighting, environmentArena.lighting);
        FitCamera();
    }

    void FitCamera()
    {
        if (environmentArena is null || !environmentCamera.IsAlive() || !onTopCamera.IsAlive())
            return;
        Camera_Shake.Instance?.Stop();
        var isOrthographic = environmentArena.cameraType == CameraType.Orthographic;
        (environmentCamera.IsOrthographic, onTopCamera.IsOrthographic) = (isOrthographic, isOrthographic);
        if (isOrthographic)
            FitOrthographic(environmentCamera);
        else
            FitPerspective(environmentCamera, environmentArena);
    }

    void FitOrthographic(Camera camera)
    {
        camera.Object.Position = new(0, CameraHeight, 0);
        var (safeArea, boardSize) = (World.Screen.SafeArea, 2 * GetBoardExtents(camera.Object.LocalRotation));
        var (screenRatio, boardRatio) = (safeArea.Z / safeArea.W, boardSize.X / boardSize.Z);
        var size = boardSize.Z / 2 * (screenRatio >= boardRatio ? 1 : boardRatio / screenRatio);
        foreach (var sceneCamera in World.FindAll<Camera>())
            sceneCamera.OrthographicSize = size;
        camera.Object.Position += camera.Object.Position - camera.ScreenToWorld(new(Center(safeArea), 0));
    }

    void FitPerspective(Camera camera, EnvironmentArena environment)
    {
        (camera.FieldOfView, onTopCamera!.FieldOfView) = (environment.FOV, environment.FOV);
        camera.Object.LocalAngles = new(environment.cameraAngle, 0, 0);
        var forward = camera.Object.Forward;
        // The camera starts below the board and moves back until the corner of the board is visible.
        camera.Object.Position = forward * StartDepth;
        var corner = GetBoardExtents(camera.Object.LocalRotation) * 0.99f;
        // If the safe area has no size, the corner never becomes visible.
        for (var i = 0; i < MaxSteps && !InSafeArea(corner); i++)
            camera.Object.Position -= forward * StepSize;
        camera.Object.Position -= forward * ExtraDistance;
        if (camera.ScreenToRay(Center(World.Screen.SafeArea)).Intersect(Vector3.Zero, -forward) is { } center)
            camera.Object.Position -= center;
    }

    /// <summary>Half the size of the box that contains the board after this rotation.</summary>
    Vector3 GetBoardExtents(Quaternion rotation)
    {
        var halfBoardSize = environmentSettings.aspectRatioReference / 2;
        return Vector3.Abs(Vector3.Transform(Vector3.UnitX * halfBoardSize.X, rotation))
            + Vector3.Abs(Vector3.Transform(Vector3.UnitY * halfBoardSize.Y, rotation));
    }

    bool InSafeArea(Vector3 point)
    {
        var (viewportPoint, screenSize, safeArea) =
            (environmentCamera!.WorldToViewport(point), World.Screen.Size, World.Screen.SafeArea);
        return viewportPoint.Z > 0 && viewportPoint.X > safeArea.X / screenSize.X
            && viewportPoint.X < (safeArea.X + safeArea.Z) / screenSize.X
            && viewportPoint.Y > safeArea.Y / screenSize.Y
            && viewportPoint.Y < (safeArea.Y + safeArea.W) / screenSize.Y;
    }

    static Vector2 Center(Vector4 area) => new(area.X + area.Z / 2, area.Y + area.W / 2);
}
