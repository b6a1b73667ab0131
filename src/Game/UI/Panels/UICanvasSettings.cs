using Korvu.Game;

namespace Quorvell.UIPanels;

/// <summary>Describes a canvas. Panels with equal settings share a canvas.</summary>
public sealed record UICanvasSettings(string Name)
{
    public string SortingLayer { get; init; } = "Default";

    public int SortingOrder { get; init; }

    /// <summary>Whether a camera draws the canvas. Otherwise it covers everything that cameras draw.</summary>
    public bool ScreenSpaceCameraMode { get; init; } = true;

    public bool HasGraphicRaycaster { get; init; } = true;

    public bool AffectedBySafeArea { get; init; } = true;

    public bool HasCanvasScaler { get; init; } = true;

    /// <summary>0 fits the design to the width of the screen, 1 to the height.</summary>
    public float ScalerMatchWidthHeight { get; init; } = 0.5f;

    /// <summary>Creates a canvas with one child, which covers it and contains the panels.</summary>
    public Canvas CreateCanvas(SceneObject _container, Camera? _renderCamera, UIPanelSettings _panelSettings)
    {
        var item = new SceneObject(Name, _container) { Layer = Layers.UI };
        var canvas = item.Add<Canvas>(canvas =>
        {
            canvas.Mode = ScreenSpaceCameraMode ? CanvasMode.Camera : CanvasMode.Overlay;
            (canvas.Camera, canvas.SortingLayer, canvas.SortingOrder) = (_renderCamera, SortingLayer, SortingOrder);
            canvas.ReceivesPointer = HasGraphicRaycaster;
        });
        if (HasCanvasScaler)
            item.Add<CanvasScaler>(scaler =>
            {
                scaler.ReferenceResolution = _panelSettings.Landscape ? new(1920, 1080) : new(1080, 1920);
                scaler.MatchWidthOrHeight = ScalerMatchWidthHeight;
            });
        RectTransform.Of(new SceneObject("Offset", item) { Layer = Layers.UI }).Fill();
        return canvas;
    }
}
