/*
 * Draws the path of the root machine's current state in a corner of an overlay in the last sorting
 * layer.
 */
using Korvu.Engine.Canvases;
using Korvu.Engine.Text;

namespace Quorvell.GameFramework;

/// <summary>Shows developers the current state of the game, such as "Hub.MainMenu".</summary>
sealed class StatePathLabel : Component
{
    TextMesh label = null!;

    protected override void OnCreate()
    {
        Object.Add<Canvas>(canvas => (canvas.Mode, canvas.SortingLayer, canvas.SortingOrder) =
            (CanvasMode.Overlay, SortingLayers.Names[^1], short.MaxValue));
        label = new SceneObject("Path", Object).Add<TextMesh>();
        (label.FontSize, label.Alignment) = (30, TextAlignment.BottomRight);
        label.RectTransform.Fill(10, 10, 10, 10);
    }

    protected override void Update()
    {
        // Read anew in each frame, because a nested machine can change its state without a change
        // in the root machine.
        if (GameFSM.FSMReady)
            label.Text = "Current State: " + GameFSM.FSM.CurrentStatePath;
    }
}
