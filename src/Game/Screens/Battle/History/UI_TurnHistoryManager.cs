/*
 * Turns the match's history into a flat list of lines and shows them in a scrolling list. Show
 * rebuilds the lines from the latest turn back to the first, and AddLines splits each action into
 * a first line and lines for its other participants. The cells, made by UI_TurnHistoryItem, read
 * their line by index and report presses through the two delegates here.
 */
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>
/// All actions in the match, from the latest to the first. So the heading of a turn is below the actions of that turn.
/// </summary>
public sealed class UI_TurnHistoryManager : Component
{
    /// <summary>
    /// Applies to actors, targets and new cards separately, not to the action as a whole.
    /// </summary>
    const int MaxUngroupedParticipants = 3;

    readonly List<Line> lines = [];
    CellLayout list = null!;
    SceneObject emptyListLabel = null!;

    /// <summary>
    /// Starts as an empty handler, so cells can call it without a null check.
    /// </summary>
    internal Action<CardID> CardPressed = static _ => { };
    internal Action<RuntimePower> PowerPressed = static _ => { };

    /// <param name="Entry">Only the first line of an action has an entry.</param>
    internal sealed record Line(LocID? Heading = null, HistoryEntry? Entry = null, Participant? Participant = null,
        Participant[]? ParticipantGroup = null)
    {
        public string Icon { get; init; } = "";
    }

    public void DisplayTurns() =>
        Show(GameplayService.gameState, GameplayService.gameplayUIManager?.GetTurnHistory ?? []);

    internal void Show(GameState match, IReadOnlyList<Turn> turns)
    {
        lines.Clear();
        foreach (var turn in turns.Reverse())
        {
            var lineCountBefore = lines.Count;
            foreach (var action in turn.ShownActions.Reverse())
                AddLines(HistoryEntry.Create(match, turn, action));
            // A turn that added no lines gets no heading.
            if (lines.Count > lineCountBefore)
                lines.Add(new(turn.isPlayerTurn ? LocIDs.Battle_YourTurn : LocIDs.Battle_OpponentsTurn));
        }
        // Set after the lines are complete, because the cells look up their line by index.
        list.Count = lines.Count;
        emptyListLabel.SetActive(lines.Count == 0);
    }

    /// <summary>
    /// Index 0 is the latest action, so the history opens there each time.
    /// </summary>
    protected override void OnEnable() => list.ScrollToCell(index: 0, atOnce: true);

    void AddLines(HistoryEntry entry)
    {
        // The first line of an action shows the power or, if there is none, the first actor, target or new card.
        var firstParticipant = entry.Power is null
            ? entry.Actors.Concat(entry.Targets).Concat(entry.NewCards).FirstOrDefault() : null;
        lines.Add(new(Entry: entry, Participant: firstParticipant));
        AddParticipants(entry.Actors, icon: "");
        AddParticipants(entry.Targets, HistoryEntry.TargetIcon);
        AddParticipants(entry.NewCards, HistoryEntry.NewCardIcon);

        void AddParticipants(List<Participant> participants, string icon)
        {
            // The first participant already has a line. Records compare by value, so an equal
            // participant is left out too. Three others get a line each, 4 share one line of
            // portraits, and 8 make a line of 6 and one of 2.
            var others = participants.Where(participant => participant != firstParticipant).ToList();
            lines.AddRange(others.Count > MaxUngroupedParticipants
                ? others.Chunk(UI_TurnHistoryItem.MaxPortraits)
                    .Select(chunk => new Line(ParticipantGroup: chunk) { Icon = icon })
                : others.Select(participant => new Line(Participant: participant) { Icon = icon }));
        }
    }

    /// <summary>
    /// The cells get the component itself and read its lines anew at each refresh, so Show can
    /// refill the same list object.
    /// </summary>
    internal static UI_TurnHistoryManager AddTo(SceneObject parent)
    {
        var scroll = parent.AddPaperScrollWithHorizontalRods(Palette.Blue);
        return scroll.Object.Add<UI_TurnHistoryManager>(history =>
        {
            var page = scroll.Object.AddArea("Page");
            page.Fill(34, 28, 20, 28);
            history.emptyListLabel =
                page.Object.AddLabel(LocIDs.Battle_NothingYet, TextStyle.PopupText).Object;
            history.list =
                page.Object.AddList(new(0, UI_TurnHistoryItem.Height),
                    cell => UI_TurnHistoryItem.AddTo(cell, history),
                    (item, index) => item.Refresh(history.lines[index]), spacing: 8, padding: 20);
        });
    }
}
