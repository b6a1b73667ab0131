/*
 * Shows a text bubble once the pointer has rested on an object for a moment. Each Update asks
 * FindHovered for the target, closes the bubble if the target changed, and calls Open when
 * hoverSeconds reaches the delay. Open fills the bubble through SetText, measures it and places it
 * near the target. Subclasses can override the virtual methods to choose other targets, texts and
 * places.
 */
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

class Tooltip : Component
{
    const float DelaySeconds = 0.45f, Margin = 14;

    float hoverSeconds;
    /// <summary>
    /// While the pointer is exactly here, nothing counts as hovered.
    /// </summary>
    Vector2 ignoredPointerPosition;
    RectTransform? lastHovered;
    /// <summary>
    /// Lives under the root canvas and not under this object, so OnDisable has to destroy it.
    /// </summary>
    SceneObject? bubble;

    public LocID TextId { get; set; } = 0;

    /// <summary>If this is set, the text id is ignored.</summary>
    public Func<string>? ComposeText { get; set; }

    protected override void Update()
    {
        var input = World.Input;
        var isPressed = input.TouchCount > 0;
        // After a press, the bubble stays hidden until the pointer moves.
        if (isPressed)
            ignoredPointerPosition = input.PointerPosition;
        var hovered = input.PointerPosition != ignoredPointerPosition ? FindHovered() : null;
        if (hovered != lastHovered)
            Close();
        // Has to come after Close, which sets the field to null.
        lastHovered = hovered;
        if (hovered is null)
            return;
        // Unscaled time, so the bubble also appears while the game is paused or slowed.
        hoverSeconds += Time.UnscaledDelta;
        if (hoverSeconds >= DelaySeconds && !bubble.IsAlive())
            Open(hovered);
    }

    internal static string FormatNameAndText(string name, string text) => $"<b>{name}</b>\n{text}";

    internal static string FormatGlossary(IEnumerable<(string Name, string Text)> words) =>
        JoinNonEmptyLines([.. words.Select(static word => $"<b>{word.Name}</b>: {word.Text}")]);

    internal static string FormatInMutedColor(string text) => text.Length > 0 ? $"<color=#7A5C48>{text}</color>" : "";

    /// <summary>
    /// Leaves out empty lines, so callers can pass optional parts as "" without getting blank
    /// lines.
    /// </summary>
    internal static string JoinNonEmptyLines(params string[] lines) =>
        string.Join('\n', lines.Where(static line => line.Length > 0));

    /// <summary>
    /// The next Update finds no target and closes an open bubble, unless the pointer has moved by
    /// then.
    /// </summary>
    internal void HideUntilPointerMoves() => ignoredPointerPosition = World.Input.PointerPosition;

    protected override void OnDisable() => Close();

    protected virtual RectTransform? FindHovered() =>
        World.Pointer.ObjectUnderPointer?.IsWithin(Object) == true ? this.Area : null;

    protected virtual void SetText(UILocLabelTextMesh label, RectTransform hovered)
    {
        if (ComposeText is not null)
            label.SetTextDirectly(ComposeText, _hasMarkup: true);
        else
            label.Set(TextId);
    }

    protected virtual bool MustBeBelow(RectTransform hovered) => false;

    /// <summary>
    /// Takes precedence over MustBeBelow, since Open replaces both coordinates.
    /// </summary>
    protected virtual bool MustBeBeside(RectTransform hovered) => false;

    protected virtual float GetGapToBubble(RectTransform hovered) => Margin;

    protected virtual float GetMaxWidth(RectTransform hovered) => 620;

    void Open(RectTransform hovered)
    {
        var canvas = Object.GetInParents<Canvas>()!.Root;
        var paper = canvas.Object.AddPaper();
        bubble = paper.Object;
        // Otherwise the bubble could become the object under the pointer, which would end the
        // hovering and close it.
        bubble.Add<CanvasGroup>().BlocksRaycasts = false;
        var label = bubble.AddLabel(textId: 0, TextStyle.Body);
        SetText(label, hovered);
        // An empty text hides the bubble but keeps it alive, so Update does not open another one
        // in every frame.
        bubble.SetActive(label.TextMesh.Text.Length > 0);
        label.Area.Fill(left: 22, bottom: 8, right: 22, top: 8);
        // The label's margins take 44 by 16; the rest is spare room.
        var bubbleSize = label.TextMesh.GetPreferredSize(GetMaxWidth(hovered)) + new Vector2(46, 20);
        var (canvasArea, hoveredArea, gap) = (canvas.RectTransform.Rect, hovered.Rect, GetGapToBubble(hovered));
        var (topCenter, bottomCenter) = (ToCanvas(new(hoveredArea.Center.X, hoveredArea.Max.Y)),
            ToCanvas(new(hoveredArea.Center.X, hoveredArea.Min.Y)));
        // With the canvas top at 540, the target's top at 480, a gap of 14 and a height of 60, the
        // bubble would reach 554 and goes below instead.
        var hasRoomAbove = topCenter.Y + gap + bubbleSize.Y < canvasArea.Max.Y;
        var y = hasRoomAbove && !MustBeBelow(hovered)
            ? topCenter.Y + gap + bubbleSize.Y / 2
            : bottomCenter.Y - gap - bubbleSize.Y / 2;
        // Keeps the bubble inside the canvas. It must be narrower than the canvas less both
        // margins, as Math.Clamp throws if the minimum exceeds the maximum.
        var x = Math.Clamp(topCenter.X,
            canvasArea.Min.X + bubbleSize.X / 2 + Margin, canvasArea.Max.X - bubbleSize.X / 2 - Margin);
        if (MustBeBeside(hovered))
        {
            // Opens towards the middle of the canvas, where there is more room, with its top level
            // with the target's. The sign below is -1 for left and 1 for right.
            var isBubbleOnLeft = topCenter.X > canvasArea.Center.X;
            var corner = ToCanvas(new(isBubbleOnLeft ? hoveredArea.Min.X : hoveredArea.Max.X, hoveredArea.Max.Y));
            (x, y) = (corner.X + MathF.Sign(corner.X - topCenter.X) * (gap + bubbleSize.X / 2),
                corner.Y - bubbleSize.Y / 2);
        }
        paper.Area.Place(new(0.5f), new(x, y), bubbleSize);
        bubble.LocalScale = new(0.7f);
        bubble.ScaleTo(1, 0.16f).WithEase(Ease.OutBack);

        // The object may be on another canvas or in the 3D scene.
        Vector2 ToCanvas(Vector2 point) => canvas.RectTransform.ScreenToLocal(hovered.LocalToScreen(point)) ?? default;
    }

    /// <summary>
    /// Also resets the delay, so each new target has to be hovered for the full time. Does no harm
    /// when no bubble is open.
    /// </summary>
    void Close()
    {
        bubble?.Destroy();
        (bubble, lastHovered, hoverSeconds) = (null, null, 0);
    }
}
