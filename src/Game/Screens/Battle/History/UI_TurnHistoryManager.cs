using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>The history of the match, with the latest action first and the changes that it caused.</summary>
public sealed class UI_TurnHistoryManager : Component
{
    /// <summary>If an action has more targets than this, they share lines.</summary>
    const int MostNamed = 3;

    readonly List<Line> lines = [];
    CellLayout list = null!;
    SceneObject nothing = null!;

    /// <summary>Called when the player wants to read a card or a hero power.</summary>
    internal Action<CardID> CardPressed = static _ => { };
    internal Action<RuntimePower> PowerPressed = static _ => { };

    /// <summary>The heading of a turn, or participants of an action.</summary>
    /// <param name="Deed">The entry to which the participant belongs as the actor; null for targets.</param>
    /// <param name="Several">Several targets of a single action.</param>
    internal sealed record Line(LocID? Heading = null, HistoryEntry? Deed = null, Participant? Who = null,
        Participant[]? Several = null)
    {
        /// <summary>The sign for the part that they play in another card's action.</summary>
        public string Sign { get; init; } = "";
    }

    public void DisplayTurns() =>
        Show(GameplayService.gameState, GameplayService.gameplayUIManager?.GetTurnHistory ?? []);

    internal void Show(GameState match, IReadOnlyList<Turn> turns)
    {
        lines.Clear();
        foreach (var turn in turns.Reverse())
        {
            var before = lines.Count;
            foreach (var action in turn.ShownActions.Reverse())
                Add(HistoryEntry.Of(match, turn, action));
            if (lines.Count > before)
                lines.Add(new(turn.isPlayerTurn ? LocIDs.Battle_YourTurn : LocIDs.Battle_OpponentsTurn));
        }
        list.Count = lines.Count;
        nothing.SetActive(lines.Count == 0);
    }

    /// <summary>The player opens the history to see the latest events.</summary>
    protected override void OnEnable() => list.ScrollTo(0, atOnce: true);

    void Add(HistoryEntry deed)
    {
        // An event without a cause is shown with its first target.
        var first = deed.Actor ?? (deed.Power is null ? deed.Targets.Concat(deed.Newcomers).FirstOrDefault() : null);
        lines.Add(new(Deed: deed, Who: first));
        if (deed.WeaponOwner is not null)
            lines.Add(new(Who: deed.WeaponOwner));
        AddAll(deed.Targets, HistoryEntry.TargetIcon);
        AddAll(deed.Newcomers, HistoryEntry.NewcomerIcon);

        void AddAll(List<Participant> many, string sign)
        {
            var others = many.Where(one => one != first).ToList();
            lines.AddRange(others.Count > MostNamed
                ? others.Chunk(UI_TurnHistoryItem.Faces).Select(some => new Line(Several: some) { Sign = sign })
                : others.Select(one => new Line(Who: one) { Sign = sign }));
        }
    }

    internal static UI_TurnHistoryManager AddTo(SceneObject parent)
    {
        var scroll = parent.AddHangingScroll(Palette.Blue);
        return scroll.Object.Add<UI_TurnHistoryManager>(uI_TurnHistoryManager =>
        {
            var page = scroll.Object.AddArea("Page");
            page.Fill(34, 28, 20, 28);
            uI_TurnHistoryManager.nothing = page.Object.AddLabel(LocIDs.Battle_NothingYet, TextStyle.PopupText).Object;
            uI_TurnHistoryManager.list =
                page.Object.AddList(new(0, UI_TurnHistoryItem.Height),
                    cell => UI_TurnHistoryItem.AddTo(cell, uI_TurnHistoryManager),
                    (item, index) => item.Refresh(uI_TurnHistoryManager.lines[index]), spacing: 8, padding: 20);
        });
    }
}
