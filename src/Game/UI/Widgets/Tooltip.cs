using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows a small label near its object while the pointer rests there.</summary>
class Tooltip : Component
{
    const float Wait = 0.45f, Margin = 14;

    float rested;
    Vector2 pressedAt;
    RectTransform? place;
    SceneObject? slip;

    public LocID Text { get; set; } = 0;

    /// <summary>Composes the text in the current language, if it is not in the table.</summary>
    public Func<string>? Words { get; set; }

    protected override void Update()
    {
        var input = World.Input;
        if (input.TouchCount > 0)
            pressedAt = input.PointerPosition;
        // After a press the tooltip stays away until the pointer moves, because the player wants to act, not to read.
        var pointed = input.PointerPosition != pressedAt ? FindPointed() : null;
        if (pointed != place)
            Close();
        place = pointed;
        if (pointed is null)
            return;
        rested += Time.RealDelta;
        if (rested >= Wait && !slip.IsAlive())
            Open(pointed);
    }

    /// <summary>A name with its explanation below.</summary>
    internal static string Tell(string name, string text) => $"<b>{name}</b>\n{text}";

    internal static string Explain(IEnumerable<(string Name, string Text)> words) =>
        Join([.. words.Select(static word => $"<b>{word.Name}</b>: {word.Text}")]);

    internal static string Aside(string text) => text.Length > 0 ? $"<color=#7A5C48>{text}</color>" : "";

    internal static string Join(params string[] lines) =>
        string.Join('\n', lines.Where(static line => line.Length > 0));

    /// <summary>Hides the tooltip until the pointer moves, because something else needs to be read now.</summary>
    internal void Yield() => pressedAt = World.Input.PointerPosition;

    protected override void OnDisable() => Close();

    /// <summary>The object under the pointer that the tooltip describes.</summary>
    protected virtual RectTransform? FindPointed() =>
        World.Pointer.ObjectUnderPointer?.IsWithin(Object) == true ? this.Area : null;

    protected virtual void Write(UILocLabelTextMesh label, RectTransform pointed)
    {
        if (Words is not null)
            label.SetTextDirectly(Words, _hasMarkup: true);
        else
            label.Set(Text);
    }

    /// <summary>Whether the label is shown below the object even if there is room above it.</summary>
    protected virtual bool HangsBelow(RectTransform pointed) => false;

    /// <summary>Whether the label is shown beside the object, on the side with more room.</summary>
    protected virtual bool StandsBeside(RectTransform pointed) => false;

    /// <summary>The distance between the label and the object.</summary>
    protected virtual float GapTo(RectTransform pointed) => Margin;

    /// <summary>The maximum width of a line.</summary>
    protected virtual float WidestFor(RectTransform pointed) => 620;

    void Open(RectTransform pointed)
    {
        var canvas = Object.GetInParents<Canvas>()!.Root;
        var paper = canvas.Object.AddPaper();
        slip = paper.Object;
        slip.Add<CanvasGroup>().BlocksRaycasts = false;
        var label = slip.AddLabel(0, TypeStyle.Body);
        Write(label, pointed);
        // Without a text there is no tooltip.
        slip.SetActive(label.TextMesh.Text.Length > 0);
        label.Area.Fill(22, 8, 22, 8);
        var size = label.TextMesh.SizeFor(WidestFor(pointed)) + new Vector2(46, 20);
        // The label is above the object, or below it at the top of the screen, and always stays inside the screen.
        var (room, own, gap) = (canvas.RectTransform.Rect, pointed.Rect, GapTo(pointed));
        var (above, below) = (In(new(own.Center.X, own.Max.Y)), In(new(own.Center.X, own.Min.Y)));
        var y = above.Y + gap + size.Y < room.Max.Y && !HangsBelow(pointed) ? above.Y + gap + size.Y / 2
            : below.Y - gap - size.Y / 2;
        var x = Math.Clamp(above.X, room.Min.X + size.X / 2 + Margin, room.Max.X - size.X / 2 - Margin);
        if (StandsBeside(pointed))
        {
            var edge = In(new(above.X > room.Center.X ? own.Min.X : own.Max.X, own.Max.Y));
            (x, y) = (edge.X + MathF.Sign(edge.X - above.X) * (gap + size.X / 2), edge.Y - size.Y / 2);
        }
        paper.Area.At(new(0.5f), new(x, y), size);
        slip.LocalScale = new(0.7f);
        slip.ScaleTo(1, 0.16f).With(Ease.OutBack);

        // The object may be on another canvas or in the 3D scene.
        Vector2 In(Vector2 point) => canvas.RectTransform.FromScreen(pointed.ToScreen(point)) ?? default;
    }

    void Close()
    {
        slip?.Destroy();
        (slip, place, rested) = (null, null, 0);
    }
}
