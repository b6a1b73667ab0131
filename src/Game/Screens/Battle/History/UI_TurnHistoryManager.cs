using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Game.Screens.Battle.History;

/// <summary>What has happened in the match, the latest deed first, with what came of it.</summary>
public sealed class UI_TurnHistoryManager : Component
{
    /// <summary>More cards than these share their lines.</summary>
    const int MostNamed = 3;

    readonly List<Line> lines = [];
    CellLayout list = null!;
    SceneObject nothing = null!;

    /// <summary>Called when the player wants to read a card, or a power.</summary>
    internal Action<CardID> CardPressed = static _ => { };
    internal Action<RuntimePower> PowerPressed = static _ => { };

    /// <summary>The heading of a turn, or one who takes part in a deed.</summary>
    /// <param name="Deed">What he does; those whom it reaches do nothing.</param>
    /// <param name="Crowd">Several that a single deed has reached.</param>
    internal sealed record Line(LocID? Heading = null, Deed? Deed = null, Participant? Who = null, Participant[]? Crowd = null)
    {
        /// <summary>How they take part in the deed of somebody else.</summary>
        public string Sign { get; init; } = "";
    }

    public void DisplayTurns() => Show(GameplayService.gameState, GameplayService.gameplayUIManager?.GetTurnHistory ?? []);

    internal void Show(GameState match, IReadOnlyList<Turn> turns)
    {
        lines.Clear();
        foreach (var turn in turns.Reverse())
        {
            var before = lines.Count;
            foreach (var action in turn.Deeds.Reverse())
                Add(Deed.Of(match, turn, action));
            if (lines.Count > before)
                lines.Add(new(turn.isPlayerTurn ? LocIDs.Battle_YourTurn : LocIDs.Battle_OpponentsTurn));
        }
        list.Count = lines.Count;
        nothing.SetActive(lines.Count == 0);
    }

    /// <summary>Who unrolls it wants to know what has just happened.</summary>
    protected override void OnEnable() => list.ScrollTo(0, atOnce: true);

    void Add(Deed deed)
    {
        // What comes by itself stands before the first whom it reaches.
        var first = deed.Actor ?? (deed.Power is null ? deed.Reached.Concat(deed.Brought).FirstOrDefault() : null);
        lines.Add(new(Deed: deed, Who: first));
        if (deed.Holder is not null)
            lines.Add(new(Who: deed.Holder));
        AddAll(deed.Reached, Deed.Reaching);
        AddAll(deed.Brought, Deed.Bringing);

        void AddAll(List<Participant> many, string sign)
        {
            var others = many.Where(one => one != first).ToList();
            lines.AddRange(others.Count > MostNamed
                ? others.Chunk(UI_TurnHistoryItem.Faces).Select(some => new Line(Crowd: some) { Sign = sign })
                : others.Select(one => new Line(Who: one) { Sign = sign }));
        }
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
                (item, index) => item.Refresh(made.lines[index]), spacing: 8, padding: 20);
        });
    }
}
