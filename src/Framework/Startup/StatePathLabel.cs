using Korvu.Engine.Canvases;
using Korvu.Engine.Text;

namespace Quorvell.GameFramework;

/// <summary>Shows developers the current state of the root state machine in the lower right corner.</summary>
sealed class StatePathLabel : Component
{
    TextMesh text = null!;

    protected override void OnCreate()
    {
        Object.Add<Canvas>(canvas => (canvas.Mode, canvas.SortingLayer, canvas.SortingOrder) =
            (CanvasMode.Overlay, SortingLayers.Names[^1], short.MaxValue));
        text = new SceneObject("Path", Object).Add<TextMesh>();
        (text.Size, text.Alignment) = (30, TextAlignment.BottomRight);
        text.RectTransform.Fill(10, 10, 10, 10);
    }

    protected override void Update()
    {
        if (GameFSM.FSMReady)
            text.Text = "Current State: " + GameFSM.FSM.CurrentStatePath;
    }
}
