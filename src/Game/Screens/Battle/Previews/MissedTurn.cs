/*
 * Lays out the deeds of the missed turns in one row on a paper strip that can be pressed. Follow
 * decides from the turn list whether there is anything to tell and either hides the strip or calls
 * Show, which flattens the turns into deeds, drops the oldest that do not fit, draws the rest with
 * a moving pen and scales the row. Faces and signs are pooled: Show resets the two counters, Next
 * hands out parts, and what is left over is switched off. Update fades the strip while the player
 * is busy and shows the card of the face under the pointer.
 */
using Korvu.Cards;
using Korvu.Engine.Canvases;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Tweening;
using Korvu.Game.UI.Widgets;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>
/// What has happened since the player was there last, from left to right, for whoever looked away. It goes with his first deed, and gives
/// way to whatever he reads or holds meanwhile.
/// </summary>
sealed class MissedTurn : Component
{
    /// <summary>
    /// Widths are in units of the unscaled row. Widest includes the margin on both sides, so the
    /// scaled row has 1090 - 2 * 22 = 1046 to itself.
    /// </summary>
    const float Height = 88, Widest = 1090, Face = 72, Sign = 40, Gap = 26, Margin = 22, Lift = 7, Pair = 32, Earlier = 116, SmallestScale = 0.64f, FadeTime = 0.12f;

    static readonly Vector2 CardSize = new(300, 420);
    static readonly Color Cut = Color.Parse("#B89A78");

    readonly List<HistoryFace> faces = [];
    /// <summary>
    /// Holds the icons between faces as well as the cuts between turns, so whoever takes one has to
    /// set its sprite, colour, aspect and angle anew.
    /// </summary>
    readonly List<Image> signs = [];
    RectTransform row = null!;
    CanvasGroup group = null!;
    UILocLabelTextMesh nothing = null!, earlier = null!, missedTurns = null!;
    Painting missedSign = null!;
    CardRenderUI read = null!;
    /// <summary>
    /// The card that is enlarged at the moment, or null while none is.
    /// </summary>
    CardID? shownCard;
    ShowHideTweenAnimator coming = null!;
    Action<CardID> onCardPressed = null!;
    /// <summary>
    /// How many parts at the front of each pool the current row has taken.
    /// </summary>
    int usedFaces, usedSigns;

    /// <summary>Appears when the player's turn has begun, and leaves as soon as he has done something.</summary>
    /// <param name="isLesson">Somebody else tells what has happened, but not why a fighter is gone.</param>
    public void Follow(GameState match, IReadOnlyList<Turn> turns, bool isLesson = false)
    {
        // Empty as soon as the latest turn is the player's own and attended, which is what sends
        // the strip away below.
        var missed = Missed(turns);
        // The latest turn must be the player's, and an opponent's turn must be among the missed
        // ones. In a lesson, an outcome must also tell of a fall on the side of the player whose
        // turn it is.
        if (turns is [.., { isPlayerTurn: true } now] && missed.Exists(static turn => !turn.isPlayerTurn)
            && (!isLesson || missed.SelectMany(static turn => turn.turnActions)
                .Any(action => action.outcomes.Exists(outcome => outcome.fate == Fate.Falls && outcome.who.photonViewID == now.photonViewID))))
            Show(match, missed);
        else
            coming.Hide();
    }

    /// <summary>All turns since the player's last one in which he was there.</summary>
    internal static List<Turn> Missed(IReadOnlyList<Turn> turns) =>
        [.. turns.Reverse().TakeWhile(static turn => !turn.isPlayerTurn || !turn.IsAttended).Reverse()];

    protected override void Update()
    {
        // Without a gameplay screen nothing counts as busy.
        var isBusy = GameplayService.gameplayUIManager is { } screen
            && (screen.ReadCard is not null || screen.currentTargetArrow.IsAlive() || screen.interactionHandler.GetCursorState() != CursorState.Idle
                // Cards that have just been drawn are shown where it lies.
                || screen.playerHandRearrangeRunning);
        group.BlocksRaycasts = !isBusy;
        // A full fade takes FadeTime, 0.12 seconds, and can turn round halfway because it starts
        // from the current alpha.
        group.Alpha = Math.Clamp(group.Alpha + (isBusy ? -1 : 1) * Time.Delta / FadeTime, 0, 1);
        ReadPointed(isBusy ? null : faces.Find(static face => face.Pointed is not null));
    }

    /// <summary>
    /// Update no longer runs on a disabled strip, so the enlarged card is put away here; otherwise
    /// it would be back with the strip when that is next shown.
    /// </summary>
    protected override void OnDisable() => ReadPointed(null);

    /// <summary>A portrait on which the pointer rests shows its card, as those of the hand do.</summary>
    void ReadPointed(HistoryFace? face)
    {
        // Runs every frame, so the card is rendered only when another one is pointed at. With no
        // face and no card shown, both sides are null and it ends here too.
        if (face?.Pointed == shownCard)
            return;
        shownCard = face?.Pointed;
        read.Object.SetActive(face is not null);
        if (face is null)
            return;
        // The row is scaled and the strip is not, so the centre of the face goes by way of the
        // screen into the strip's own coordinates.
        var x = this.Area.FromScreen(face.Area.ToScreen(face.Area.Rect.Center))?.X ?? 0;
        // The centre lies 420 / 2 + 12 = 222 above the upper edge of the strip, which leaves 12
        // free beneath the card.
        read.Area.At(new(0.5f, 1), new(x, CardSize.Y / 2 + 12), CardSize, new(0.5f));
        read.RenderCard(shownCard!.Value).Forget();
    }

    void Show(GameState match, List<Turn> missed)
    {
        var deeds = new List<(Deed Deed, bool BeginsTurn)>();
        foreach (var turn in missed)
        {
            // Only the first deed of an opponent's turn gets a cut before it, and only if some
            // deed precedes it. A turn without deeds leaves no mark.
            var isNext = deeds.Count > 0 && !turn.isPlayerTurn;
            foreach (var action in turn.Deeds)
            {
                deeds.Add((Deed.Of(match, turn, action), isNext));
                isNext = false;
            }
        }
        // The latest ones count most, and the whole scroll has the others.
        var first = 0;
        // Drops deeds from the oldest on until the rest fits at the smallest scale: 1046 / 0.64 is
        // about 1634, less 116 for the "+n" once something is dropped. The last deed stays even if
        // it is too wide.
        while (first < deeds.Count - 1 && deeds.Skip(first).Sum(WidthOf) > (Widest - 2 * Margin) / SmallestScale - (first > 0 ? Earlier : 0))
            first++;
        (usedFaces, usedSigns) = (0, 0);
        earlier.Object.SetActive(first > 0);
        earlier.SetTextDirectly($"+{first}");
        nothing.Object.SetActive(deeds.Count == 0);
        // The turn that has just begun is among the missed ones, as Follow makes sure, but has not
        // been missed yet, hence the one less.
        var ownTurns = missed.Count(static turn => turn.isPlayerTurn) - 1;
        missedSign.Object.SetActive(ownTurns > 0);
        missedTurns.SetSubstituteStrings([$"{ownTurns}"]);
        // Measured after the number has been put in, since the strip is as wide as its text.
        missedSign.Area.SizeDelta = new(missedTurns.TextMesh.SizeFor(Widest).X + 76, 38);
        // Each deed's width ends with a Gap. The text for no deeds gets one as well, so that pen -
        // Gap below is the true width in either case.
        var pen = deeds.Count == 0 ? nothing.TextMesh.SizeFor(Widest).X + Gap : first > 0 ? Earlier : 0;
        foreach (var told in deeds.Skip(first))
        {
            // The cut stands at the pen and the deed one Gap after it; WidthOf counts that Gap
            // too, so the pen stays right for the next deed.
            if (told.BeginsTurn)
                DrawCut(pen);
            Draw(match, told.Deed, pen + (told.BeginsTurn ? Gap : 0));
            pen += WidthOf(told);
        }
        // Parts that a longer row used earlier would otherwise still be seen.
        for (var i = usedFaces; i < faces.Count; i++)
            faces[i].Object.SetActive(false);
        for (var i = usedSigns; i < signs.Count; i++)
            signs[i].Object.SetActive(false);
        // Never enlarges. A row of 1500 gets 1046 / 1500, about 0.7; a single deed that is too
        // wide may go below SmallestScale.
        var scale = MathF.Min(1, (Widest - 2 * Margin) / (pen - Gap));
        row.Object.LocalScale = new(scale);
        row.SizeDelta = new(pen - Gap, Height);
        this.Area.SizeDelta = new((pen - Gap) * scale + 2 * Margin, Height);
        // A strip that is already there changes its content without popping up again.
        if (!Object.IsActive)
            coming.Show();
    }

    /// <summary>
    /// Has to agree with what Draw places, as the pen moves on by it. A card that reaches one
    /// fighter and changes both his numbers takes 72 + 104 + 40 + 26 = 242, and 26 more if it
    /// begins a turn.
    /// </summary>
    static float WidthOf((Deed Deed, bool BeginsTurn) told) => (told.BeginsTurn ? Gap : 0) + (told.Deed.Power is null ? 0 : Face)
        + (told.Deed.Actor is { } actor ? WidthOf(actor) : 0) + told.Deed.Reached.Sum(WidthOf) + (HasSign(told.Deed) ? Sign : 0) + Gap;

    /// <summary>Who has a change of both numbers needs room for them.</summary>
    static float WidthOf(Outcome told) => told is { attack: not 0, life: not 0 } ? Face + Pair : Face;

    static bool HasActor(Deed deed) => deed.Actor is not null || deed.Power is not null;

    /// <summary>A card that only comes to the table needs none.</summary>
    static bool HasSign(Deed deed) => deed.Reached.Count > 0 || !HasActor(deed);

    /// <summary>Between what happened in one turn of the opponent and in the next.</summary>
    void DrawCut(float pen)
    {
        // The image may have been a turned arrow in the last row, so all that Draw changes is set
        // back.
        var cut = Next(signs, ref usedSigns, () => row.Object.AddIcon("plain-arrow"));
        (cut.Sprite, cut.PreserveAspect, cut.Color, cut.Object.LocalAngles) = (Sprite.White, false, Cut, default);
        cut.Area.At(new(0, 0.5f), new(pen, 0), new(5, Height - 22), new(0.5f));
    }

    void Draw(GameState match, Deed deed, float pen)
    {
        if (deed.Actor is { } actor)
            NextFace(WidthOf(actor)).Show(match, actor);
        else if (deed.Power is { } power)
            NextFace(Face).Show(power);
        if (HasSign(deed))
        {
            var sign = Next(signs, ref usedSigns, () => row.Object.AddIcon("plain-arrow"));
            // With somebody in front, an arrow leads on to those reached. A blow, or a deed with
            // nobody in front, shows its own icon in its own colour.
            var isArrow = HasActor(deed) && !deed.IsBlow;
            (sign.Sprite, sign.Color) = isArrow ? (Painted.Icon("plain-arrow"), Color.Ink) : (Painted.Icon(deed.Icon), deed.Color);
            sign.PreserveAspect = true;
            // The arrow is drawn pointing down.
            sign.Object.LocalAngles = new(0, 0, isArrow ? 90 : 0);
            sign.Area.At(new(0, 0.5f), new(pen + Sign / 2, Lift), new(isArrow ? 28 : 40), new(0.5f));
            pen += Sign;
        }
        foreach (var reached in deed.Reached)
            NextFace(WidthOf(reached)).Show(match, reached);

        // Moves the pen of Draw along, so the order of the calls is the order from left to right.
        // The face sits in the middle of its width: with 104 there are 16 free on either side.
        HistoryFace NextFace(float width)
        {
            var face = Next(faces, ref usedFaces, () => HistoryFace.AddTo(row.Object, Face, card => onCardPressed(card)));
            face.Area.At(new(0, 0.5f), new(pen + width / 2, Lift), new(Face), new(0.5f));
            pen += width;
            return face;
        }
    }

    /// <summary>
    /// Takes the next part of the pool and makes one only when all are in use. The pool never
    /// shrinks; the counter must be back at 0 before a new row.
    /// </summary>
    static T Next<T>(List<T> parts, ref int used, Func<T> make) where T : Component
    {
        if (used == parts.Count)
            parts.Add(make());
        var part = parts[used++];
        part.Object.SetActive(true);
        return part;
    }

    /// <param name="onPress">Called when the player wants to see the whole scroll.</param>
    internal static MissedTurn AddTo(SceneObject parent, Action onPress, Action<CardID> onCardPressed)
    {
        var place = parent.AddArea("Missed Turn");
        // Between the fighters and the prices of the hand, and between the power and the gong.
        place.At(new(0.5f), new(76, -168), new(Widest, Height), new(0.5f));
        return place.Object.Add<MissedTurn>(made =>
        {
            made.onCardPressed = onCardPressed;
            var paper = place.Object.AddPaper();
            paper.Area.Fill();
            // The group sits on the paper and not on the whole place, so the fade leaves the
            // enlarged card alone.
            made.group = paper.Object.Add<CanvasGroup>();
            paper.Object.Add<Button>().OnClick += onPress;
            made.row = paper.Object.AddArea("Deeds");
            made.row.At(new(0.5f), default, new(Widest, Height), new(0.5f));
            made.earlier = made.row.Object.AddText("", TypeStyle.Heading with { Size = 40 });
            made.earlier.Area.At(new(0, 0.5f), new(70, 0), new(Face), new(0.5f));
            // A child of the "+n" text, so it comes and goes with it.
            var scroll = made.earlier.Object.AddIcon("scroll-unfurled");
            scroll.Color = Tone.Plum.Middle;
            scroll.Area.At(new(0, 0.5f), new(-12, 0), new(52), new(0.5f));
            made.nothing = made.row.Object.AddLabel(LocIDs.Battle_DidNothing, TypeStyle.Heading with { Size = 42 });
            made.missedSign = paper.Object.AddPainting(new Strip(Dyes.Violet), "Missed Turns");
            made.missedSign.RaycastTarget = false;
            made.missedSign.Area.At(new(0.5f, 1), new(0, 17), new(600, 38), new(0.5f));
            made.missedTurns = made.missedSign.Object.AddLabel(LocIDs.Battle_TurnsWithoutYou, TypeStyle.Caption with { Size = 27 });
            made.missedTurns.Area.Fill(20, 0, 20, 0);
            made.read = CardViews.Menu(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(place.Object);
            // The enlarged card lets the pointer through, so it cannot take it away from the face
            // that called it up.
            made.read.Object.Add<CanvasGroup>().BlocksRaycasts = false;
            made.read.Object.SetActive(false);
            made.coming = place.Object.AddPopping();
            place.Object.SetActive(false);
        });
    }
}
