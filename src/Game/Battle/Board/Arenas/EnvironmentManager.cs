using Korvu.Cam;
using Quorvell.Singleton;

namespace Korvu.Environment;

/// <summary>Creates the arena of a match, and moves the camera so that the whole board is visible.</summary>
public sealed class EnvironmentManager : MonoSingleton<EnvironmentManager>
{
    const float CameraStepSize = 0.1f, ExtraCameraDistance = 3, MaxCameraSteps = 2000;
    const float OrthographicCameraHeight = 5;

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
        selectedEnvironment = GetEnvironmentId(environmentSettings.debugEnvironment
            ?? templates[index < templates.Length ? index : 0]);
        foreach (var template in templates)
            if (GetEnvironmentId(template) == selectedEnvironment)
            {
                CreateArenaAndCameras(template);
                break;
            }
        World.Screen.Resized += FitCameras;
    }

    protected override void OnDestroy()
    {
        World.Screen.Resized -= FitCameras;
        base.OnDestroy();
    }

    static EnvironmentId GetEnvironmentId(Template template)
    {
        var inactiveCopy = template.Instantiate<EnvironmentArena>(active: false);
        var id = inactiveCopy.environmentId;
        inactiveCopy.Object.DestroyNow();
        return id;
    }

    void CreateArenaAndCameras(Template template)
    {
        environmentArena = template.Instantiate<EnvironmentArena>();
        arena = environmentArena.Object;
        environmentCamera = environmentSettings.cameraPrefab.Instantiate<Camera>();
        onTopCamera = environmentSettings.targetingCameraPrefab.Instantiate<Camera>(environmentCamera.Object);
        environmentArena.environmentCamera = environmentCamera;
        (environmentCamera.Lighting, onTopCamera.Lighting) = (environmentArena.lighting, environmentArena.lighting);
        FitCameras();
    }

    void FitCameras()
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
        camera.Object.Position = new(0, OrthographicCameraHeight, 0);
        var (safeArea, boardSize) = (World.Screen.SafeArea, environmentSettings.aspectRatioReference);
        var (safeAreaRatio, boardRatio) = (safeArea.Z / safeArea.W, boardSize.X / boardSize.Y);
        var orthographicSize = boardSize.Y / 2 * MathF.Max(1, boardRatio / safeAreaRatio);
        foreach (var sceneCamera in World.FindAll<Camera>())
            sceneCamera.OrthographicSize = orthographicSize;
        camera.Object.Position += camera.Object.Position - camera.ScreenToWorld(new(GetCenter(safeArea), 0));
    }

    void FitPerspective(Camera camera, EnvironmentArena environment)
    {
        (camera.FieldOfView, onTopCamera!.FieldOfView) = (environment.FOV, environment.FOV);
        camera.Object.LocalAngles = new(environment.cameraAngle, 0, 0);
        var forward = camera.Object.Forward;
        var boardSize = environmentSettings.aspectRatioReference;
        var pointNearBoardCorner = (camera.Object.Right * boardSize.X + camera.Object.Up * boardSize.Y) / 2 * 0.99f;
        camera.Object.Position = Vector3.Zero;
        for (var i = 0; i < MaxCameraSteps && !IsInSafeArea(pointNearBoardCorner); i++)
            camera.Object.Position -= forward * CameraStepSize;
        camera.Object.Position -= forward * ExtraCameraDistance;
        if (camera.ScreenToRay(GetCenter(World.Screen.SafeArea)).IntersectPlane(Vector3.Zero, planeNormal: -forward)
            is { } visibleCenter)
            camera.Object.Position -= visibleCenter;
    }

    bool IsInSafeArea(Vector3 point)
    {
        var (viewportPoint, screenSize, safeArea) =
            (environmentCamera!.WorldToViewport(point), World.Screen.Size, World.Screen.SafeArea);
        return viewportPoint.Z > 0 && viewportPoint.X > safeArea.X / screenSize.X
            && viewportPoint.X < (safeArea.X + safeArea.Z) / screenSize.X
            && viewportPoint.Y > safeArea.Y / screenSize.Y
            && viewportPoint.Y < (safeArea.Y + safeArea.W) / screenSize.Y;
    }

    static Vector2 GetCenter(Vector4 area) => new(area.X + area.Z / 2, area.Y + area.W / 2);
}
