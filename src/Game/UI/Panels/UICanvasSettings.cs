using Korvu.Game;

namespace Quorvell.UIPanels;

/// <summary>This type is a record because panels with equal settings share a canvas.</summary>
public sealed record UICanvasSettings(string Name)
{
    public string SortingLayer { get; init; } = "Default";

    public int SortingOrder { get; init; }

    public bool IsDrawnByCamera { get; init; } = true;

    public bool ReceivesPointer { get; init; } = true;

    public bool AffectedBySafeArea { get; init; } = true;

    public bool HasCanvasScaler { get; init; } = true;

    /// <summary>0 fits the layout to the width of the screen, and 1 to its height.</summary>
    public float MatchWidthOrHeight { get; init; } = 0.5f;

    /// <summary>Panels must be added to the canvas's child "Offset", which can be fitted to the safe area.</summary>
    public Canvas CreateCanvas(SceneObject _container, Camera? _renderCamera, UIPanelSettings _panelSettings)
    {
        var canvasObject = new SceneObject(Name, _container) { Layer = Layers.UI };
        var canvas = canvasObject.Add<Canvas>(canvas =>
        {
            canvas.Mode = IsDrawnByCamera ? CanvasMode.Camera : CanvasMode.Overlay;
            (canvas.Camera, canvas.SortingLayer, canvas.SortingOrder) = (_renderCamera, SortingLayer, SortingOrder);
            canvas.ReceivesPointer = ReceivesPointer;
        });
        if (HasCanvasScaler)
            canvasObject.Add<CanvasScaler>(scaler =>
            {
                scaler.ReferenceResolution = _panelSettings.Landscape ? new(1920, 1080) : new(1080, 1920);
                scaler.MatchWidthOrHeight = MatchWidthOrHeight;
            });
        RectTransform.Of(new SceneObject("Offset", canvasObject) { Layer = Layers.UI }).Fill();
        return canvas;
    }
}
