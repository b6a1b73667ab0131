using Korvu.Engine.Canvases;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>What has happened in the match, the newest first: below each turn who acted, and below him whom it reached.</summary>
public sealed class UI_TurnHistoryManager : Component
{
    static readonly Deed Attack = new("crossed-swords", Tone.Red.Middle), Play = new("card-play", Tone.Blue.Middle), Death = new("tombstone", Tone.Plum.Middle);

    /// <summary>More cards than these share their lines.</summary>
    const int MostNamed = 3;

    readonly List<Line> lines = [];
    CellLayout list = null!;
    SceneObject nothing = null!;

    /// <summary>Called when the player wants to read a card, or a power.</summary>
    internal Action<CardID> CardPressed = static _ => { };
    internal Action<RuntimePower> PowerPressed = static _ => { };

    internal sealed record Deed(string Icon, Color Color);

    /// <summary>The heading of a turn, or one who takes part in an action.</summary>
    /// <param name="Deed">What he does; those whom it reaches do nothing.</param>
    /// <param name="Crowd">Several cards that a single deed has reached.</param>
    internal sealed record Line(
        LocID? Heading = null, Deed? Deed = null, CardID? Card = null, PlayerInfo? Hero = null, RuntimePower? Power = null, CardID[]? Crowd = null);

    public void DisplayTurns() => Show(GameplayService.gameState, GameplayService.gameplayUIManager?.GetTurnHistory ?? []);

    internal void Show(GameState match, IReadOnlyList<Turn> turns)
    {
        lines.Clear();
        foreach (var turn in turns.Where(static turn => turn.turnActions.Count > 0).Reverse())
        {
            lines.Add(new(turn.isPlayerTurn ? LocIDs.Battle_YourTurn : LocIDs.Battle_OpponentsTurn));
            foreach (var action in Enumerable.Reverse(turn.turnActions))
                Add(match, turn, action);
        }
        list.Count = lines.Count;
        nothing.SetActive(lines.Count == 0);
    }

    /// <summary>Who unrolls it wants to know what has just happened.</summary>
    protected override void OnEnable() => list.ScrollTo(0, atOnce: true);

    void Add(GameState match, Turn turn, TurnAction action)
    {
        if (action.korvPowerUsed)
        {
            if (match.GetPlayer(turn.photonViewID)?.korvPower is { } power)
                lines.Add(new(Deed: new(HudSide.PowerMedal(power.powerReference).Icon, Dyes.Wine), Power: power));
        }
        else
            lines.Add(new(Deed: action.actionType switch { ActionType.PlayHandCard => Play, ActionType.MoveToGraveyard => Death, _ => Attack }, Card: action.cardID1));

        if (action.actionType == ActionType.AttackKorvu)
            lines.Add(new(Hero: match.GetOppositePlayer(turn.photonViewID)));
        else if (action.cardID2 != NoCard)
            lines.Add(new(Card: action.cardID2));
        foreach (var hero in action.targets.Where(static target => target.cardID == NoCard))
            lines.Add(new(Hero: match.GetPlayer(hero.photonViewID)));
        var cards = action.targets.Select(static target => target.cardID).Where(static card => card != NoCard).ToList();
        lines.AddRange(cards.Count > MostNamed
            ? cards.Chunk(UI_TurnHistoryItem.Faces).Select(static some => new Line(Crowd: some))
            : cards.Select(static card => new Line(Card: card)));
    }

    internal static UI_TurnHistoryManager AddTo(SceneObject parent)
    {
        var scroll = parent.AddHangingScroll(Dyes.Blue);
        return scroll.Object.Add<UI_TurnHistoryManager>(made =>
        {
            var page = scroll.Object.AddArea("Page");
            page.Fill(34, 28, 20, 28);
            made.nothing = page.Object.AddLabel(LocIDs.Battle_NothingYet, TypeStyle.Story).Object;
            made.list = page.Object.AddList(new(0, UI_TurnHistoryItem.Height), cell => UI_TurnHistoryItem.AddTo(cell, made),
                (item, index) => item.Refresh(made.lines[index]), spacing: 8, padding: 12);
        });
    }
}
