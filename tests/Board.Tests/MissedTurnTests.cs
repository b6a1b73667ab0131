/*
 * Lets an opponent play random cards for several turns and compares the Life of heroes and
 * fighters with the outcomes listed in the summary. Each round replaces the opponent's hand, notes
 * Life and the length of the history, ends the player's turn and waits until the turn comes back.
 * The same cards go into the referee's copy of the match and the player's, with equal instance
 * numbers, so that both copies describe the same match.
 */
using Korvu.Game.Screens.Battle.History;
using Korvu.Records.Content;

namespace Korvu.Board.Tests;

/// <summary>
/// The opponent plays random cards while the player is away. Afterwards, the player sees a summary. It must list every
/// change of Life and every lost fighter exactly once.
/// </summary>
public sealed class MissedTurnTests
{
    const int TurnCount = 4;

    static readonly int[] allCardIds = [.. GameTables.Shipped.CardCatalogue.Select(static card => card.currentId)
        .Where(static id => id != EquiptOrBuffWeapon.DefaultWeapon)];

    static readonly int[] allFighterIds = [.. GameTables.Shipped.CardCatalogue.Where(static card =>
        card.cardTypeId == (int)CardTypesEnum.Fighter).Select(static card => card.currentId)];

    int nextInstanceId = 300_000;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_summary_lists_every_change_of_life_once(int seed)
    {
        // The seed fixes which cards are picked, so a failing case can be repeated.
        var random = new Random(seed);
        using var arena = new Arena();
        foreach (var player in new[] { Arena.Player, Arena.Opponent })
            ReplaceCards(player, GameZonesEnum.Board, random.GetItems(allFighterIds, 4));
        for (var turn = 0; turn < TurnCount && !GameplayService.gameState.gameEnded; turn++)
        {
            ReplaceCards(Arena.Opponent, GameZonesEnum.Hand, random.GetItems(allCardIds, 4));
            arena.Advance(0.5f);
            Arena.Screen.turnHistoryManager.OnMatchDecided();
            // Read directly before the turn ends, so that what happens from here on must appear in
            // the summary.
            var (lifeBefore, historyLength) = (GetLifeValues(), Arena.Screen.GetTurnHistory.Count);
            Arena.Screen.GetTurnHistory[^1].WasPlayerPresent = true;
            GameplayService.Instance!.gameplayController!.StopTurn(Arena.Player);
            // The end of the game is enough by itself. Otherwise the history must have grown by
            // two turns and no steps may be left: with 3 entries before, it waits for 5.
            arena.AdvanceUntil(() => GameplayService.gameState.gameEnded
                || Arena.Screen.GetTurnHistory.Count == historyLength + 2
                && GameplayService.steps.IsIdle);
            arena.Advance(1);
            if (!GameplayService.gameState.gameEnded)
                CheckSummary(lifeBefore, GetLifeValues(),
                    [.. MissedTurnsRow.FindMissedTurns(Arena.Screen.GetTurnHistory)
                        .SelectMany(static turn => turn.ShownActions)]);
        }
    }

    static void CheckSummary(Dictionary<TurnHistoryManager.Target, int> lifeBefore,
        Dictionary<TurnHistoryManager.Target, int> lifeAfter, List<TurnHistoryManager.TurnAction> actions)
    {
        var description = string.Join("\n", actions.Select(static action =>
            $"{action.actionType} {GetName(action.cardID1)}: {string.Join(", ", action.outcomes.Select(Describe))}"));
        // Goes through the targets known before the turn, so fighters that arrived in the meantime
        // are not checked.
        foreach (var (target, oldLife) in lifeBefore)
        {
            var outcomes = actions.SelectMany(static action => action.outcomes)
                .Where(outcome => outcome.target == target).ToList();
            // Armour counts as well, because the heroes' value is their damageToDefeat. A fall
            // from 30 to 27 fits outcomes of -2 Life and -1 armour. A target that is gone needs
            // exactly one removal instead.
            if (lifeAfter.TryGetValue(target, out var newLife))
                Assert.True(newLife - oldLife == outcomes.Sum(static outcome => outcome.life + outcome.armour),
                    $"{GetName(target.cardID)} went from {oldLife} to {newLife}, "
                    + $"and the summary lists:\n{description}");
            else
                Assert.True(outcomes.Count(static outcome => outcome.cardChange == CardChange.Removed) == 1,
                    $"{GetName(target.cardID)} has gone, and the summary lists:\n{description}");
        }
    }

    /// <summary>
    /// The format has no section for zero, so zero is written as +0.
    /// </summary>
    static string Describe(Outcome outcome) =>
        $"{GetName(outcome.target.cardID)} {outcome.attack:+0;-0}/{outcome.life:+0;-0} {outcome.cardChange}";

    /// <summary>Returns the Life of all fighters and heroes.</summary>
    static Dictionary<TurnHistoryManager.Target, int> GetLifeValues()
    {
        var life = new Dictionary<TurnHistoryManager.Target, int>();
        foreach (var player in new[] { Arena.Player, Arena.Opponent })
        {
            // NoCard stands in for the card of a hero. The keys are built like the targets of the
            // outcomes, so the two can be compared directly.
            life[new(player.photonID, TurnHistoryManager.NoCard)] = player.damageToDefeat;
            foreach (var card in player.board.cards)
                life[TurnHistoryManager.GetCardTarget(card)] = card.life.effectiveValue;
        }
        return life;
    }

    static string GetName(CardID card) =>
        card == TurnHistoryManager.NoCard ? "A hero" : CardService.instance.GetCard(card)?.name ?? $"{card}";

    /// <summary>
    /// Replaces all cards of a zone and gives their owner 8 mana. This happens in the referee's copy of the match and
    /// in the player's.
    /// </summary>
    void ReplaceCards(PlayerInfo player, GameZonesEnum zone, int[] cardIds)
    {
        foreach (var copy in new[] { MasterServerManager.Instance!.gameState, GameplayService.gameState })
        {
            var owner = copy.GetPlayer(player.photonID)!;
            owner.mana.baseValue = 8;
            var runtimeZone = owner.namedZones[zone];
            // Removes the first card until none is left, as the list shrinks with each removal.
            while (runtimeZone.cards.Count > 0)
                runtimeZone.RemoveCard(runtimeZone.cards[0]);
            // The field is raised after both copies are filled. Starting at 300000, four cards get
            // 300000 to 300003 in both copies, and the next call begins at 300004.
            for (var i = 0; i < cardIds.Length; i++)
                runtimeZone.AddCard(PracticeMatch.CreateCard(copy, owner, cardIds[i], nextInstanceId + i));
        }
        nextInstanceId += cardIds.Length;
    }
}
