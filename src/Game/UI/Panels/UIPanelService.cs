/*
 * Sets up the panels from UIPanelSettings and holds the lookups that the rest of the service uses.
 * Settings must be assigned before InitEssentials, which picks the camera, registers each prefab
 * with a canvas and a parent object, and shows the startup panel; InitFinal follows once other
 * services are ready. Panels are either preloaded over several frames by PreloadPanels, or created
 * when shown and destroyed when closed by CreatePanelOnDemand. In both cases a panel is created
 * first and initialised once, which uninitialisedPanels keeps track of.
 */
namespace Quorvell.UIPanels;

/// <summary>Creates, shows and hides all panels of the game.</summary>
public partial class UIPanelService : Component, IServiceStandard
{
    readonly Dictionary<PanelID, UIPanel> loadedPanelLookup = [];
    /// <summary>
    /// Ordered, so that PreloadPanels goes through the panels in the order of
    /// Settings.PanelPrefabs.
    /// </summary>
    readonly OrderedDictionary<PanelID, UIPanelReference> panelReferenceLookup = [];
    readonly Dictionary<PanelTag, List<PanelID>> panelTagLookup = [];
    readonly Dictionary<PanelID, SceneObject> panelParents = [];
    /// <summary>
    /// Panels that exist but whose Init has not been called yet. InitPanel takes them out.
    /// </summary>
    readonly HashSet<UIPanel> uninitialisedPanels = [];

    /// <summary>
    /// Set by InitFinal. Until then PreloadPanels creates panels but does not initialise them.
    /// </summary>
    bool areServicesReady;

    public UIPanelSettings Settings { get; set; } = null!;

    public SceneObject? PanelContainer { get; set; }

    public SafeArea? SafeArea { get; set; }

    public Camera? UICamera { get; private set; }

    public PanelSet ActivePanels { get; } = [];

    public bool PanelsAnimating => loadedPanelLookup.Values.Any(static panel => panel.IsAnimating);

    public virtual void InitEssentials()
    {
        if (Settings is null)
            throw new InvalidOperationException($"UIPanelSettings have not been set on panel manager ({Object.Name})");
        PanelContainer ??= Object;
        UICamera = Settings.SpawnUICamera ? SpawnDefaultUICamera() : World.Stage.MainCamera;
        // Needs PanelContainer and UICamera, which the canvases are created with, and must come
        // before any panel is created.
        RegisterPanels();
        StartRoutine(RefreshSafeAreaInNextFrame());
        if (!Settings.LoadPanelsOnDemand)
        {
            // These panels cannot wait for PreloadPanels, which initialises the others only after
            // InitFinal.
            foreach (var reference in panelReferenceLookup.Values)
                if (reference.InitialiseImmediately || reference.PanelId == Settings.StartupPanel)
                    InitPanel(TryGetOrCreate(reference.PanelId)!);
            StartRoutine(PreloadPanels());
        }
        if (Settings.StartupPanel != PanelID.None)
            Show(Settings.StartupPanel);
    }

    public virtual void InitFinal()
    {
        areServicesReady = true;
        if (Settings.PushInitialState)
            PushNavigationState();
    }

    void InitPanel(UIPanel panel)
    {
        // Remove returns true only the first time, so Init runs once even if both InitEssentials
        // and PreloadPanels ask for it.
        if (uninitialisedPanels.Remove(panel))
            panel.Init();
    }

    void InitPanelOrLogError(UIPanel panel)
    {
        try
        {
            // One broken panel is logged and the preload goes on with the next. An AssetException
            // is not caught and ends the routine.
            InitPanel(panel);
        }
        catch (Exception error) when (error is not Korvu.Engine.Diagnostics.AssetException)
        {
            QVLog.Error($"{panel.PanelId} cannot be initialised: {error}");
        }
    }

    protected virtual Camera SpawnDefaultUICamera() =>
        new SceneObject("Camera_UI", PanelContainer) { Layer = Korvu.Game.Layers.UI }.Add<Camera>(camera =>
        {
            (camera.Background, camera.LayerMask, camera.RenderOrder) =
                (Background.PictureOfEarlierCameras, 1u << Korvu.Game.Layers.UI, 20);
            (camera.IsOrthographic, camera.OrthographicSize, camera.NearPlane, camera.FarPlane) = (true, 5, 0.01f, 100);
        });

    protected override void LateUpdate()
    {
        // Does nothing if the UI camera is the main camera itself, as there is nothing to copy.
        if (Settings is not { LockUICameraToMainCameraPos: true, SpawnUICamera: true } || !UICamera.IsAlive()
            || World.Stage.MainCamera is not { } mainCamera || mainCamera == UICamera)
            return;
        (UICamera.FieldOfView, UICamera.OrthographicSize) = (mainCamera.FieldOfView, mainCamera.OrthographicSize);
        // Position and rotation are written only if the cameras differ, so a still camera causes
        // no transform changes.
        if (UICamera.Object.WorldMatrix != mainCamera.Object.WorldMatrix)
            (UICamera.Object.Position, UICamera.Object.Rotation) =
                (mainCamera.Object.Position, mainCamera.Object.Rotation);
    }

    IEnumerator PreloadPanels()
    {
        foreach (var id in panelReferenceLookup.Keys)
        {
            // Spreads the work: when the frame has no time left, the routine continues in a later
            // one.
            while (World.MainThread.IsFrameFull)
                yield return null;
            TryGetOrCreate(id);
        }
        while (!areServicesReady || World.MainThread.IsGameLoading)
            yield return null;
        foreach (var id in panelReferenceLookup.Keys)
        {
            while (World.MainThread.IsFrameFull)
                yield return null;
            // The indexer throws for an id that is not loaded, so the first loop must have created
            // all panels.
            InitPanelOrLogError(loadedPanelLookup[id]);
        }
    }

    void RegisterPanels()
    {
        // Lives only during registration. Panels with the same canvas settings share one canvas
        // through it, unless they ask for their own.
        var sharedCanvases = new Dictionary<UICanvasSettings, Canvas>();
        foreach (var reference in Settings.PanelPrefabs)
        {
            var id = reference.PanelId;
            if (id == PanelID.None)
                throw new InvalidOperationException($"{reference.Name} has no assigned panel id");
            if (!panelReferenceLookup.TryAdd(id, reference))
                throw new InvalidOperationException(
                    $"Duplicate panel ids. Two panel prefabs ({panelReferenceLookup[id].Name} and {reference.Name}) "
                    + $"are both using the panel id '{id}'");

            var canvasContent = GetOrCreateCanvas(reference, sharedCanvases).Object.Children[0];
            // Each panel gets its own parent now, so panels on a shared canvas keep the order of
            // PanelPrefabs, whichever is created first.
            panelParents[id] = new SceneObject($"[Target] {reference.Name} - {id}", canvasContent);
            RectTransform.Of(panelParents[id]).Fill();
            foreach (var tag in reference.PanelTags)
            {
                if (!panelTagLookup.TryGetValue(tag, out var ids))
                    panelTagLookup[tag] = ids = [];
                ids.Add(id);
            }
        }
    }

    Canvas GetOrCreateCanvas(UIPanelReference reference, Dictionary<UICanvasSettings, Canvas> sharedCanvases)
    {
        var canvasSettings = reference.CustomCanvas ?? Settings.DefaultCanvas;
        if (!reference.UseOwnCanvas && sharedCanvases.TryGetValue(canvasSettings, out var canvas))
            return canvas;
        // An own canvas is never stored in sharedCanvases, so no other panel can get it. For three
        // panels with equal settings, one of which has UseOwnCanvas, two canvases are created.
        // Only an own canvas takes the sorting order of its panel.
        canvas = canvasSettings.CreateCanvas(PanelContainer!, UICamera, Settings);
        if (canvasSettings.AffectedBySafeArea)
            SafeArea?.AddCanvas(canvas, RectTransform.Of(canvas.Object.Children[0]));
        if (!reference.UseOwnCanvas)
            return sharedCanvases[canvasSettings] = canvas;
        canvas.Object.Name += " - " + reference.Name;
        canvas.SortingOrder = reference.SortingOrder;
        return canvas;
    }

    UIPanel CreatePanel(PanelID id)
    {
        var panel = panelReferenceLookup[id].InstantiatePanel(panelParents[id]);
        // Add throws if the id is already loaded, so callers check the lookup first.
        loadedPanelLookup.Add(id, panel);
        uninitialisedPanels.Add(panel);
        return panel;
    }

    void CreatePanelOnDemand(PanelID id)
    {
        var panel = CreatePanel(id);
        panel.OnPanelOff += () =>
        {
            // A popup with waiting requests will open again.
            if (panel.QueuedPopupSettings.Count > 0)
                return;
            loadedPanelLookup.Remove(id);
            panel.Object.Destroy();
        };
        // Initialised at once, because PreloadPanels does not run when panels are loaded on
        // demand.
        InitPanel(panel);
    }

    IEnumerator RefreshSafeAreaInNextFrame()
    {
        yield return null;
        SafeArea?.Refresh(_debugLog: false);
    }
}
