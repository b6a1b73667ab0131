/*
 * Refresh reads the screen and does two jobs for the canvases registered through AddCanvas. It
 * anchors their safe parts to the safe area when that area has changed, and it sets the layout
 * direction and the fitted side of those that have a scaler. It runs after a resize while the
 * component is enabled, on each update if RefreshEveryFrame is set, or when called directly. The
 * orientation flags are static, so all instances share the values of the latest refresh.
 */
namespace Quorvell.UIPanels;

/// <summary>
/// Keeps panels away from notches and rounded corners, and fits their canvases to the aspect ratio of the screen.
/// </summary>
public sealed class SafeArea : Component
{
    // Ratios of the long side of a screen to its short side.
    const float MinElongatedRatio = 1.8f, MinPortraitLayoutRatio = 1.75f;

    // The safe area of an upright and a horizontal phone, relative to the screen: left, bottom, width and height.
    static readonly Vector4[] NSA_iPhoneX = [new(0, 102 / 2436f, 1, 2202 / 2436f),
        new(132 / 2436f, 63 / 1125f, 2172 / 2436f, 1062 / 1125f)];
    static readonly Vector4[] NSA_iPhoneXsMax = [new(0, 102 / 2688f, 1, 2454 / 2688f),
        new(132 / 2688f, 63 / 1242f, 2424 / 2688f, 1179 / 1242f)];

    readonly List<(Canvas Canvas, RectTransform SafePart)> canvases = [];
    Vector4 lastSafeArea;

    public enum SimDevice { None = 0, iPhoneX = 1, iPhoneXsMax = 2 }

    public static SimDevice SimulatedDevice { get; set; }

    public bool RefreshEveryFrame { get; set; }

    public bool AppliesHorizontally { get; set; } = true;

    public bool AppliesVertically { get; set; } = true;

    public static bool IsLandscape { get; private set; }

    public static bool IsElongatedScreen { get; private set; }

    /// <param name="_offset">The part of the canvas that stays inside the safe area.</param>
    public void AddCanvas(Canvas _canvas, RectTransform _offset) => canvases.Add((_canvas, _offset));

    public void Refresh(bool _debugLog)
    {
        var screen = World.Screen;
        var safeArea = BuildKind.IsDevelopment ? GetSimulatedSafeArea(screen) : screen.SafeArea;
        // Anchors are rewritten when the area changes, so a canvas must be added before the
        // refresh that first sees the current area.
        if (safeArea != lastSafeArea)
            ApplySafeArea(safeArea, screen.Size, _debugLog);

        IsLandscape = screen.Width > screen.Height;
        // Inverting the aspect of an upright screen puts the long side on top: 1080 by 2340 gives
        // 1 / 0.46, about 2.17.
        var ratio = IsLandscape ? screen.Aspect : 1 / screen.Aspect;
        IsElongatedScreen = ratio > MinElongatedRatio;
        // A stubby upright screen keeps the landscape layout: 3:4 gives 1.33, which is below 1.75.
        var usesPortraitLayout = !IsLandscape && ratio > MinPortraitLayoutRatio;
        foreach (var (canvas, _) in canvases)
            if (canvas.Get<CanvasScaler>() is { } scaler)
                FitCanvas(scaler, usesPortraitLayout);
        QVLog.Log(FormattableString.Invariant(
            $"Landsapce: {IsLandscape}, Ratio: {ratio:0.00}, Narrow: {IsElongatedScreen}, safe area: {safeArea}"));
    }

    protected override void OnEnable() => World.Screen.Resized += RefreshAfterResize;

    protected override void OnDisable() => World.Screen.Resized -= RefreshAfterResize;

    protected override void Update()
    {
        if (RefreshEveryFrame)
            Refresh(_debugLog: false);
    }

    static Vector4 GetSimulatedSafeArea(Screen screen)
    {
        var orientationIndex = screen.Height > screen.Width ? 0 : 1;
        // X and width scale with the screen's width, Y and height with its height. For an upright
        // iPhoneXsMax at 1242 by 2688, the area starts at 102 and is 2454 high, which leaves 132
        // at the top.
        var scale = new Vector4(screen.Width, screen.Height, screen.Width, screen.Height);
        return SimulatedDevice switch
        {
            SimDevice.iPhoneX => NSA_iPhoneX[orientationIndex] * scale,
            SimDevice.iPhoneXsMax => NSA_iPhoneXsMax[orientationIndex] * scale,
            _ => screen.SafeArea,
        };
    }

    void RefreshAfterResize() => Refresh(_debugLog: false);

    void ApplySafeArea(Vector4 area, Vector2 screenSize, bool debugLog)
    {
        lastSafeArea = area;
        var (min, size) = (new Vector2(area.X, area.Y), new Vector2(area.Z, area.W));
        // An axis that is switched off spans the whole screen, which gives the anchors 0 and 1 on
        // that axis.
        if (!AppliesHorizontally)
            (min.X, size.X) = (0, screenSize.X);
        if (!AppliesVertically)
            (min.Y, size.Y) = (0, screenSize.Y);
        // Dividing by the screen size turns pixels into fractions: a bottom of 102 and a height of
        // 2454 on 2688 give the anchors 0.038 and 0.951.
        foreach (var (_, safePart) in canvases)
            (safePart.AnchorMin, safePart.AnchorMax) = (min / screenSize, (min + size) / screenSize);
        if (debugLog)
            QVLog.Log(FormattableString.Invariant($"New safe area applied to '{Object.Name}': ")
                + FormattableString.Invariant($"x={min.X}, y={min.Y}, w={size.X}, h={size.Y} ")
                + FormattableString.Invariant($"on full extents w={screenSize.X}, h={screenSize.Y}"));
    }

    static void FitCanvas(CanvasScaler scaler, bool usesPortraitLayout)
    {
        var (width, height) = (scaler.ReferenceResolution.X, scaler.ReferenceResolution.Y);
        var (longSide, shortSide) = (MathF.Max(width, height), MathF.Min(width, height));
        // The two sides are reordered but keep their lengths, so repeated refreshes do not change
        // the resolution any further.
        scaler.ReferenceResolution = usesPortraitLayout ? new(shortSide, longSide) : new(longSide, shortSide);
        var sideToFit = IsElongatedScreen ? shortSide : longSide;
        // With sides of 1920 and 1080, a 2340 by 1080 screen is elongated and fits the short side,
        // here the height, which gives 1. A 1920 by 1080 screen has the ratio 1.78, so it fits the
        // long side, here the width, which gives 0.
        var mustFitWidth = scaler.ReferenceResolution.X == sideToFit;
        scaler.MatchWidthOrHeight = mustFitWidth ? 0 : 1;
    }
}
