using Korvu.Engine.Canvases;
using Korvu.Game.UI.Labels;
using Korvu.Game.UI.Tweening;
using Korvu.Game.UI.Widgets;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>
/// What has happened since the player's last turn, from left to right, for whoever looked away. It goes with his first deed, and gives way
/// to whatever he reads or holds meanwhile.
/// </summary>
sealed class MissedTurn : Component
{
    const float Height = 88, Widest = 1090, Face = 72, Sign = 40, Gap = 26, Margin = 22, Lift = 7, SmallestScale = 0.64f, FadeTime = 0.12f;

    readonly List<HistoryFace> faces = [];
    readonly List<Image> signs = [];
    RectTransform row = null!;
    CanvasGroup group = null!;
    UILocLabelTextMesh nothing = null!, earlier = null!;
    ShowHideTweenAnimator coming = null!;
    Action<CardID> onCardPressed = null!;
    int usedFaces, usedSigns;

    /// <summary>Appears when the player's turn has begun, and leaves as soon as he has done something.</summary>
    /// <param name="isLesson">Somebody else tells what has happened, but not why a fighter is gone.</param>
    public void Follow(GameState match, IReadOnlyList<Turn> turns, bool isLesson = false)
    {
        if (turns is [.., { isPlayerTurn: false } before, { isPlayerTurn: true } now]
            && (!isLesson || before.turnActions.Concat(now.turnActions).Any(action => action.outcomes.Exists(outcome => outcome.fate == Fate.Falls && outcome.who.photonViewID == now.photonViewID)))
            && now.turnActions.TrueForAll(static action => action.actionType is ActionType.Answer or ActionType.MoveToGraveyard))
            Show(match, [.. before.Deeds.Select(action => Deed.Of(match, before, action)), .. now.Deeds.Select(action => Deed.Of(match, now, action))]);
        else
            coming.Hide();
    }

    protected override void Update()
    {
        var isBusy = GameplayService.gameplayUIManager is { } screen
            && (screen.ReadCard is not null || screen.currentTargetArrow.IsAlive() || screen.interactionHandler.GetCursorState() != CursorState.Idle);
        group.BlocksRaycasts = !isBusy;
        group.Alpha = Math.Clamp(group.Alpha + (isBusy ? -1 : 1) * Time.Delta / FadeTime, 0, 1);
    }

    void Show(GameState match, List<Deed> deeds)
    {
        // The latest ones count most, and the whole scroll has the others.
        var first = 0;
        while (deeds.Skip(first).Sum(WidthOf) > (Widest - 2 * Margin - Face) / SmallestScale)
            first++;
        (usedFaces, usedSigns) = (0, 0);
        earlier.Object.SetActive(first > 0);
        earlier.SetTextDirectly($"+{first}");
        nothing.Object.SetActive(deeds.Count == 0);
        var pen = deeds.Count == 0 ? nothing.TextMesh.SizeFor(Widest).X + Gap : first > 0 ? Face : 0;
        foreach (var deed in deeds.Skip(first))
        {
            Draw(match, deed, pen);
            pen += WidthOf(deed);
        }
        for (var i = usedFaces; i < faces.Count; i++)
            faces[i].Object.SetActive(false);
        for (var i = usedSigns; i < signs.Count; i++)
            signs[i].Object.SetActive(false);
        var scale = MathF.Min(1, (Widest - 2 * Margin) / (pen - Gap));
        row.Object.LocalScale = new(scale);
        row.SizeDelta = new(pen - Gap, Height);
        this.Area.SizeDelta = new((pen - Gap) * scale + 2 * Margin, Height);
        if (!Object.IsActive)
            coming.Show();
    }

    static float WidthOf(Deed deed) => (deed.Reached.Count + (HasActor(deed) ? 1 : 0)) * Face + (HasSign(deed) ? Sign : 0) + Gap;

    static bool HasActor(Deed deed) => deed.Actor is not null || deed.Power is not null;

    /// <summary>A card that only comes to the table needs none.</summary>
    static bool HasSign(Deed deed) => deed.Reached.Count > 0 || !HasActor(deed);

    void Draw(GameState match, Deed deed, float pen)
    {
        if (deed.Actor is { } actor)
            NextFace().Show(match, actor);
        else if (deed.Power is { } power)
            NextFace().Show(power);
        if (HasSign(deed))
        {
            var sign = Next(signs, ref usedSigns, () => row.Object.AddIcon("plain-arrow"));
            var isArrow = HasActor(deed) && !deed.IsBlow;
            (sign.Sprite, sign.Color) = isArrow ? (Painted.Icon("plain-arrow"), Color.Ink) : (Painted.Icon(deed.Icon), deed.Color);
            // The arrow is drawn pointing down.
            sign.Object.LocalAngles = new(0, 0, isArrow ? 90 : 0);
            sign.Area.At(new(0, 0.5f), new(pen + Sign / 2, Lift), new(isArrow ? 28 : 40), new(0.5f));
            pen += Sign;
        }
        var first = usedFaces;
        foreach (var reached in deed.Reached)
            NextFace().Show(match, reached);
        HistoryFace.ShareNumbers(faces[first..usedFaces], Face);

        HistoryFace NextFace()
        {
            var face = Next(faces, ref usedFaces, () => HistoryFace.AddTo(row.Object, Face, card => onCardPressed(card)));
            face.Area.At(new(0, 0.5f), new(pen + Face / 2, Lift), new(Face), new(0.5f));
            pen += Face;
            return face;
        }
    }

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
            made.group = paper.Object.Add<CanvasGroup>();
            paper.Object.Add<Button>().OnClick += onPress;
            made.row = paper.Object.AddArea("Deeds");
            made.row.At(new(0.5f), default, new(Widest, Height), new(0.5f));
            made.earlier = made.row.Object.AddText("", TypeStyle.Heading with { Size = 40 });
            made.earlier.Area.At(new(0, 0.5f), new(Face / 2 - 8, 0), new(Face), new(0.5f));
            made.nothing = made.row.Object.AddLabel(LocIDs.Battle_DidNothing, TypeStyle.Heading with { Size = 42 });
            made.coming = place.Object.AddPopping();
            place.Object.SetActive(false);
        });
    }
}
