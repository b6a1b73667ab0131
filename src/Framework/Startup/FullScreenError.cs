/*
 * Shows one error text over the whole screen. ShowErrorMessage stores the text in CurrentMessage
 * and then updates the existing overlay or adds a new one, whose OnCreate builds the canvas and
 * reads that property, so the property must be set first. ClearErrorMessage removes the overlays
 * and the text.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Diagnostics;
using Korvu.Engine.Rendering;
using Korvu.Engine.Text;

namespace Korvu.Utilities;

public sealed class FullScreenError : Component
{
    TextMesh text = null!;

    public static string? CurrentMessage { get; private set; }

    public static void ShowErrorMessage(string _message)
    {
        if (LogFile.Folder is { } logFolder)
            _message += $"\n\nWhat happened stands in {logFolder}";
        CurrentMessage = _message;
        if (World.Current.Find<FullScreenError>() is { } existingError)
            existingError.text.Text = _message;
        else
            new SceneObject("Fullscreen Error message").Add<FullScreenError>();
    }

    public static void ClearErrorMessage()
    {
        // The copy keeps the loop independent of the search while its results are destroyed.
        foreach (var error in World.Current.FindAll<FullScreenError>().ToList())
            error.Object.DestroyNow();
        CurrentMessage = null;
    }

    protected override void OnCreate()
    {
        Object.Add<CanvasScaler>();
        Object.Add<Canvas>(canvas => (canvas.Mode, canvas.SortingLayer, canvas.SortingOrder) =
            (CanvasMode.Overlay, SortingLayers.Names[^1], short.MaxValue));
        new SceneObject("Background", Object).Add<Image>(image => image.Color = Color.Black).RectTransform.Fill();
        // Rich text is off so that angle brackets in an exception message appear as plain
        // characters.
        text = new SceneObject("Message", Object).Add<TextMesh>();
        (text.Text, text.Alignment, text.IsRichText) = (CurrentMessage ?? "", TextAlignment.Center, false);
        (text.FontSize, text.SmallestFontSize) = (45, 27);
        text.RectTransform.Fill(left: 160, bottom: 80, right: 160, top: 80);
    }
}
