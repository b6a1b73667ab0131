using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.UI.Tweening;
using static Korvu.Game.Tutorial.Overlays.UIOverlayOrientation;

namespace Korvu.Game.Tutorial.Overlays;

/// <summary>
/// Torvik says what to do, on a slip of paper that points at it. The script wishes for a side; he takes another one, makes himself smaller,
/// or brings a flatter slip, where he would stand before something that the player has to see.
/// </summary>
public sealed class CalloutOverlay : SSOverlay
{
    const float Tail = 46;

    /// <summary>The slip keeps so much beyond its tail, wherever it slides.</summary>
    const float Corner = 60;

    /// <summary>To hide the thing itself, or another one in the light, is worse than to hide what merely stands there.</summary>
    const float WorthOfSubject = 8, Touched = 1, InTheDark = 0.1f;

    /// <summary>What a side that nobody wished for costs, a slip slid all the way, and each step to a lesser bearing.</summary>
    const float Turned = 0.1f, Slid = 0.1f, Lessened = 0.18f;

    /// <summary>The grandest first.</summary>
    static readonly Bearing[] Bearings = [new(new(880, 240), 420), new(new(764, 236), 290), new(new(1120, 136), 162)];

    Slip? slip;

    /// <summary>The screen and the place of its subject for which it was chosen.</summary>
    Vector2 screen;
    Rect seen;

    Painting torvik = null!;
    UILocLabelBase speaker = null!;

    /// <summary>Stands where a tap anywhere leads on, and nothing else has to be done.</summary>
    SceneObject next = null!;

    public RectTransform leftArrow = null!, rightArrow = null!, upArrow = null!, downArrow = null!, displayBox = null!;
    public UILocLabelBase displayText = null!;
    public float displayBoxScreenSidePadding = 25;

    /// <summary>All that lies over the screen.</summary>
    internal IEnumerable<RectTransform> Parts => [displayBox, torvik.Area, speaker.Sign];

    public static Template Template { get; } = new("Callout", root => root.Add<CalloutOverlay>(static overlay => overlay.Furnish()));

    public void SetText(LocID _text) => displayText.Set(_text);

    public override void Init(ContinueSourceEnum _source, bool _inverseFades)
    {
        base.Init(_source, _inverseFades);
        next.SetActive(continueSource is TapContinueSource);
        Take(Bearings[0]);
    }

    public override void SetOrientation(UIOverlayOrientation _orientation)
    {
        base.SetOrientation(_orientation);
        slip = null;
        World.Audio.Play("FTUE_Attention_1");
    }

    /// <summary>Only the paper moves: its tail stays where it points.</summary>
    public override void AdjustToFitOnScreen(Vector2 _positionSS)
    {
        var subject = Followed.IsAlive() ? Followed.GetSubjectSS() : new Rect(_positionSS, _positionSS);
        if (Followed.IsAlive() && !IsWellPlaced(subject))
        {
            (slip, screen, seen) = (Choose(subject), World.Screen.Size, subject);
            Take(slip.Value.Bearing);
        }
        var chosen = slip ?? new(orientation, Bearings[0], 0);
        var (tip, paper) = (Tip(subject, chosen.Points), Lay(chosen, subject));
        displayBox.AnchoredPosition = (paper.Center - _positionSS) / Scale;
        speaker.Sign.AnchoredPosition = chosen.Bearing.NameBeside(TailOn(paper, chosen, subject)).Min;
        foreach (var (side, arrow) in (ReadOnlySpan<(UIOverlayOrientation, RectTransform)>)[(Left, leftArrow), (Right, rightArrow), (Up, upArrow), (Down, downArrow)])
        {
            arrow.Object.SetActive(side == chosen.Points && paper.Intersect(new(tip - Vector2.One, tip + Vector2.One)) is var covered && Sights.Surface(covered) == 0);
            // Where the edge of the screen holds the paper back, it comes nearer than it would.
            var gap = Math.Clamp(MathF.Round((Vector2.Dot(paper.Center - tip, Away(side)) - MathF.Abs(Vector2.Dot(paper.Size / 2, Away(side)))) / Scale), 1, Tail);
            arrow.SizeDelta = new(64, gap);
            arrow.AnchoredPosition = (tip - _positionSS) / Scale + Away(side) * gap / 2;
        }
    }

    /// <summary>A thing that grows or comes nearer may go under the paper.</summary>
    bool IsWellPlaced(Rect subject) => slip is { } chosen && screen == World.Screen.Size
        && (subject == seen || Cover(chosen, subject).All(part => Sights.Surface(part.Intersect(subject)) == 0));

    /// <summary>The slip that hides least.</summary>
    Slip Choose(Rect subject)
    {
        var (sights, lit) = (Sights.Find(this), Sights.FindLit(this));
        // While a lamp is on, nobody looks into the dark around it.
        var worth = World.FindAll<HighlightOverlay>().Any() ? InTheDark : 1;
        return Slips().MinBy(slip => Cover(slip, subject).Sum(part => worth * sights.Sum(sight => Hidden(sight, part))
                + WorthOfSubject * (Hidden(subject, part) + lit.Sum(sight => Hidden(sight, part))) + (Hidden(subject, part) > 0 ? Touched : 0))
            + (slip.Points == orientation ? 0 : Turned) + Slid * MathF.Abs(slip.Slide) + Lessened * Array.IndexOf(Bearings, slip.Bearing));

        static float Hidden(Rect sight, Rect paper) => Sights.Surface(sight.Intersect(paper)) / MathF.Max(1, Sights.Surface(sight));
    }

    IEnumerable<Slip> Slips() =>
        from bearing in Bearings
        from side in orientation == None ? [None] : (UIOverlayOrientation[])[orientation, Left, Right, Up, Down]
        from slide in (float[])[0, -0.25f, 0.25f, -0.5f, 0.5f, -0.75f, 0.75f, -1, 1]
        select new Slip(side, bearing, slide);

    /// <summary>What all of him would cover.</summary>
    IEnumerable<Rect> Cover(Slip slip, Rect subject)
    {
        var paper = Lay(slip, subject);
        return [paper, On(slip.Bearing.Master), On(slip.Bearing.NameBeside(TailOn(paper, slip, subject)))];

        Rect On(Rect part) => new(paper.Min + part.Min * Scale, paper.Min + part.Max * Scale);
    }

    /// <summary>How far along the upper edge the tail grows out of it.</summary>
    float? TailOn(Rect paper, Slip slip, Rect subject) => slip.Points == Up ? (Tip(subject, Up).X - paper.Min.X) / Scale : null;

    /// <summary>The paper on the screen, beside its subject.</summary>
    Rect Lay(Slip slip, Rect subject)
    {
        var (away, size) = (Away(slip.Points), slip.Bearing.Paper * Scale);
        var along = new Vector2(away.Y, away.X) * (size / 2 - new Vector2(Corner * Scale)) * slip.Slide;
        var middle = Tip(subject, slip.Points) + away * (size / 2 + new Vector2(Tail * Scale)) + along;
        var (side, master) = (displayBoxScreenSidePadding, slip.Bearing.Master);
        var low = size / 2 + new Vector2(side - master.Min.X, 10) * Scale;
        var high = World.Screen.Size - size / 2 - new Vector2(side, master.Max.Y - slip.Bearing.Paper.Y) * Scale;
        middle = Vector2.Max(low, Vector2.Min(high, middle));
        return new(middle - size / 2, middle + size / 2);
    }

    static Vector2 Tip(Rect subject, UIOverlayOrientation points) => subject.Center + subject.Size / 2 * Away(points);

    /// <summary>From what is pointed at to who points.</summary>
    static Vector2 Away(UIOverlayOrientation points) => points switch
    {
        Left => Vector2.UnitX,
        Right => -Vector2.UnitX,
        Up => -Vector2.UnitY,
        Down => Vector2.UnitY,
        _ => Vector2.Zero,
    };

    void Take(Bearing bearing)
    {
        displayBox.SizeDelta = bearing.Paper;
        foreach (var (area, place) in (ReadOnlySpan<(RectTransform, Rect)>)[(torvik.Area, bearing.Master), (speaker.Sign, bearing.NameBeside(null))])
            area.At(Vector2.Zero, place.Min, place.Size, Vector2.Zero);
        // The ends of the ribbon hang into the paper.
        displayText.Area.Fill(bearing.Master.Max.X + 22, 8, continueSource is TapContinueSource ? 50 : 24, 50);
    }

    void Furnish()
    {
        rectTransform.SizeDelta = Vector2.Zero;
        displayBox = Object.AddArea("Box");
        displayBox.At(new(0.5f), default, default, new(0.5f));
        var sheet = displayBox.Object.AddPaper();
        sheet.Area.Fill();
        (leftArrow, rightArrow, upArrow, downArrow) = (AddTail(90), AddTail(-90), AddTail(0), AddTail(180));
        torvik = displayBox.Object.AddPuppet("torvik", rim: 10);
        speaker = displayBox.Object.AddBand(LocIDs.Tut_Speaker_Torvik, Dyes.Green, 38);
        displayText = displayBox.Object.AddLabel(0, TypeStyle.Story with { Size = 46 }, Engine.Text.TextAlignment.Left);
        // It moves by its size, so the corner makes it small.
        var corner = displayBox.Object.AddArea("Next").At(new(1, 0), new(-14, 20), Vector2.Zero, new(0.5f));
        corner.Object.LocalScale = new(0.66f);
        var sign = corner.Object.AddIconButton("play-button", Tone.Gold);
        sign.Area.At(new(0.5f), default, sign.Area.SizeDelta, new(0.5f));
        sign.Object.Add<TweenAnimator>(static animator => animator.Tween = new(Motions.Nudge));
        next = corner.Object;

        // It grows out of the edge of the paper, so that both are one.
        RectTransform AddTail(float turn)
        {
            var tail = Object.AddDrawing(static (canvas, area) =>
            {
                canvas.ClipRect(new(area.Left - 24, area.Top - 24, area.Right + 24, area.Bottom + 4));
                using var shape = Craft.Polygon(Craft.At(area.Left, area.Bottom + 14), Craft.At(area.MidX, area.Top), Craft.At(area.Right, area.Bottom + 14));
                canvas.Stroke(shape, Craft.Ink, 12);
                canvas.Fill(shape, Craft.Cream);
            }, 24, "Tail");
            tail.Area.At(new(0.5f), default, new(64, Tail), new(0.5f));
            tail.Object.LocalAngles = new(0, 0, turn);
            tail.Object.SetActive(false);
            return tail.Area;
        }
    }

    /// <summary>A way to lay the paper: the side that it points to, how he bears himself, and how far it slid along its subject, from -1 to 1.</summary>
    readonly record struct Slip(UIOverlayOrientation Points, Bearing Bearing, float Slide);

    /// <summary>How large he is beside his paper. All places are measured from its lower left corner.</summary>
    sealed record Bearing(Vector2 Paper, float Height)
    {
        /// <summary>The taller he is, the more he stands beside it.</summary>
        public Rect Master { get; } = new(-0.3f * (Height - Paper.Y), 8, 0.84f * Height, Height);

        /// <summary>Next to him on the upper edge, or behind the tail that grows there.</summary>
        public Rect NameBeside(float? tail)
        {
            const float width = 210, room = 76;
            var left = Master.Max.X + 30;
            return new(tail > left - room && tail < left + width + room ? tail.Value + room : left, Paper.Y - 20, width, 56);
        }
    }
}
