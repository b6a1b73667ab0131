using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>The history of the match, with the latest action first and the changes that it caused.</summary>
public sealed class UI_TurnHistoryManager : Component
{
    /// <summary>If an action has more targets than this, several targets share a line.</summary>
    const int MaxSeparateTargets = 3;

    readonly List<Line> lines = [];
    CellLayout list = null!;
    SceneObject emptyText = null!;

    /// <summary>Called when the player wants to read a card or a hero power.</summary>
    internal Action<CardID> CardPressed = static _ => { };
    internal Action<RuntimePower> PowerPressed = static _ => { };

    /// <summary>The heading of a turn, or participants of an action.</summary>
    /// <param name="Entry">The entry in which the participant is the actor. Null for targets.</param>
    /// <param name="Participants">Several targets of the same action.</param>
    internal sealed record Line(LocID? Heading = null, HistoryEntry? Entry = null, Participant? Participant = null,
        Participant[]? Participants = null)
    {
        /// <summary>The sign that shows how the participants were affected, for example as targets.</summary>
        public string Sign { get; init; } = "";
    }

    public void DisplayTurns() =>
        Show(GameplayService.gameState, GameplayService.gameplayUIManager?.GetTurnHistory ?? []);

    internal void Show(GameState match, IReadOnlyList<Turn> turns)
    {
        lines.Clear();
        foreach (var turn in turns.Reverse())
        {
            var previousCount = lines.Count;
            foreach (var action in turn.ShownActions.Reverse())
                Add(HistoryEntry.Create(match, turn, action));
            if (lines.Count > previousCount)
                lines.Add(new(turn.isPlayerTurn ? LocIDs.Battle_YourTurn : LocIDs.Battle_OpponentsTurn));
        }
        list.Count = lines.Count;
        emptyText.SetActive(lines.Count == 0);
    }

    /// <summary>Opening the history always shows the latest events.</summary>
    protected override void OnEnable() => list.ScrollTo(0, atOnce: true);

    void Add(HistoryEntry entry)
    {
        // An event without a cause is shown with its first target.
        var first = entry.Actor
            ?? (entry.Power is null ? entry.Targets.Concat(entry.Newcomers).FirstOrDefault() : null);
        lines.Add(new(Entry: entry, Participant: first));
        if (entry.WeaponOwner is not null)
            lines.Add(new(Participant: entry.WeaponOwner));
        AddAll(entry.Targets, HistoryEntry.TargetIcon);
        AddAll(entry.Newcomers, HistoryEntry.NewcomerIcon);

        void AddAll(List<Participant> participants, string sign)
        {
            var others = participants.Where(participant => participant != first).ToList();
            lines.AddRange(others.Count > MaxSeparateTargets
                ? others.Chunk(UI_TurnHistoryItem.MaxPortraits)
                    .Select(chunk => new Line(Participants: chunk) { Sign = sign })
                : others.Select(participant => new Line(Participant: participant) { Sign = sign }));
        }
    }

    internal static UI_TurnHistoryManager AddTo(SceneObject parent)
    {
        var scroll = parent.AddHangingScroll(Palette.Blue);
        return scroll.Object.Add<UI_TurnHistoryManager>(history =>
        {
            var page = scroll.Object.AddArea("Page");
            page.Fill(34, 28, 20, 28);
            history.emptyText =
                page.Object.AddLabel(LocIDs.Battle_NothingYet, TextStyle.PopupText).Object;
            history.list =
                page.Object.AddList(new(0, UI_TurnHistoryItem.Height),
                    cell => UI_TurnHistoryItem.AddTo(cell, history),
                    (item, index) => item.Refresh(history.lines[index]), spacing: 8, padding: 20);
        });
    }
}
