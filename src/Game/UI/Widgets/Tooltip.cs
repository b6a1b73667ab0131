using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows a short text in a bubble while the pointer rests on an object.</summary>
class Tooltip : Component
{
    const float Delay = 0.45f, Margin = 14;

    float hoverSeconds;
    Vector2 ignoredPosition;
    RectTransform? target;
    SceneObject? bubble;

    public LocID Text { get; set; } = 0;

    /// <summary>Creates a text from several parts. If this is set, <see cref="Text"/> is ignored.</summary>
    public Func<string>? ComposeText { get; set; }

    protected override void Update()
    {
        var input = World.Input;
        // After a press the bubble stays away until the pointer moves, because the player wants to act, not to read.
        if (input.TouchCount > 0)
            ignoredPosition = input.PointerPosition;
        var hovered = input.PointerPosition != ignoredPosition ? FindTarget() : null;
        if (hovered != target)
            Close();
        target = hovered;
        if (hovered is null)
            return;
        hoverSeconds += Time.RealDelta;
        if (hoverSeconds >= Delay && !bubble.IsAlive())
            Open(hovered);
    }

    internal static string FormatNameAndText(string name, string text) => $"<b>{name}</b>\n{text}";

    internal static string FormatGlossary(IEnumerable<(string Name, string Text)> words) =>
        JoinLines([.. words.Select(static word => $"<b>{word.Name}</b>: {word.Text}")]);

    internal static string FormatInMutedColor(string text) => text.Length > 0 ? $"<color=#7A5C48>{text}</color>" : "";

    /// <summary>Leaves out empty lines.</summary>
    internal static string JoinLines(params string[] lines) =>
        string.Join('\n', lines.Where(static line => line.Length > 0));

    internal void HideUntilPointerMoves() => ignoredPosition = World.Input.PointerPosition;

    protected override void OnDisable() => Close();

    /// <summary>The object that the tooltip describes, if the pointer is over it.</summary>
    protected virtual RectTransform? FindTarget() =>
        World.Pointer.ObjectUnderPointer?.IsWithin(Object) == true ? this.Area : null;

    protected virtual void SetText(UILocLabelTextMesh label, RectTransform hovered)
    {
        if (ComposeText is not null)
            label.SetTextDirectly(ComposeText, _hasMarkup: true);
        else
            label.Set(Text);
    }

    /// <summary>Whether the bubble is shown below the object even if there is room above it.</summary>
    protected virtual bool IsShownBelow(RectTransform hovered) => false;

    /// <summary>Whether the bubble is shown beside the object, on the side with more room.</summary>
    protected virtual bool IsShownBeside(RectTransform hovered) => false;

    /// <summary>The distance between the bubble and the object.</summary>
    protected virtual float GetGap(RectTransform hovered) => Margin;

    protected virtual float GetMaxWidth(RectTransform hovered) => 620;

    void Open(RectTransform hovered)
    {
        var canvas = Object.GetInParents<Canvas>()!.Root;
        var paper = canvas.Object.AddPaper();
        bubble = paper.Object;
        bubble.Add<CanvasGroup>().BlocksRaycasts = false;
        var label = bubble.AddLabel(0, TextStyle.Body);
        SetText(label, hovered);
        // Without a text there is no bubble.
        bubble.SetActive(label.TextMesh.Text.Length > 0);
        label.Area.Fill(22, 8, 22, 8);
        var size = label.TextMesh.GetPreferredSize(GetMaxWidth(hovered)) + new Vector2(46, 20);
        // The bubble is above the object if there is room, and otherwise below it.
        var (canvasArea, targetArea, gap) = (canvas.RectTransform.Rect, hovered.Rect, GetGap(hovered));
        var (top, bottom) = (ToCanvas(new(targetArea.Center.X, targetArea.Max.Y)),
            ToCanvas(new(targetArea.Center.X, targetArea.Min.Y)));
        var y = top.Y + gap + size.Y < canvasArea.Max.Y && !IsShownBelow(hovered) ? top.Y + gap + size.Y / 2
            : bottom.Y - gap - size.Y / 2;
        var x = Math.Clamp(top.X, canvasArea.Min.X + size.X / 2 + Margin, canvasArea.Max.X - size.X / 2 - Margin);
        if (IsShownBeside(hovered))
        {
            var corner =
                ToCanvas(new(top.X > canvasArea.Center.X ? targetArea.Min.X : targetArea.Max.X, targetArea.Max.Y));
            (x, y) = (corner.X + MathF.Sign(corner.X - top.X) * (gap + size.X / 2), corner.Y - size.Y / 2);
        }
        paper.Area.Place(new(0.5f), new(x, y), size);
        bubble.LocalScale = new(0.7f);
        bubble.ScaleTo(1, 0.16f).WithEase(Ease.OutBack);

        // The object may be on another canvas or in the 3D scene.
        Vector2 ToCanvas(Vector2 point) => canvas.RectTransform.ScreenToLocal(hovered.LocalToScreen(point)) ?? default;
    }

    void Close()
    {
        bubble?.Destroy();
        (bubble, target, hoverSeconds) = (null, null, 0);
    }
}
