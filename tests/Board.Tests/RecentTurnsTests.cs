/*
 * Plays random rounds with fixed seeds and checks that the summary of recent turns accounts for
 * the change of life and the deaths on both sides. A round deals a random hand to the opponent,
 * notes the life of heroes and board cards, ends the player's turn and waits until the opponent's
 * turn is over. CheckRecentActions then compares the noted life with the life afterwards and with
 * the outcomes listed in between. The life must be noted after the dealt cards have been recorded
 * and before the turn ends, or the two sides of the comparison would cover different periods.
 */
using Korvu.Game.Screens.Battle.History;
using Korvu.Records.Content;

namespace Korvu.Board.Tests;

public sealed class RecentTurnsTests
{
    const int RoundCount = 4;

    static readonly int[] playableCardIds = [.. GameTables.Shipped.CardRules.Select(static card => card.currentId)
        .Where(static id => id != EquiptOrBuffWeapon.BarePawsCardId)];

    static readonly int[] fighterIds = [.. GameTables.Shipped.CardRules.Where(static card =>
        card.cardTypeId == (int)CardTypesEnum.Fighter).Select(static card => card.currentId)];

    int nextInstanceId = 300_000;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Recent_turns_show_every_change_of_life_and_every_death_once(int seed)
    {
        var random = new Random(seed);
        using var match = new TestMatch();
        foreach (var player in new[] { TestMatch.Player, TestMatch.Opponent })
            SetCardsAndMana(player, GameZonesEnum.Board, random.GetItems(fighterIds, length: 4));
        for (var round = 0; round < RoundCount && !GameplayService.gameState.gameEnded; round++)
        {
            SetCardsAndMana(TestMatch.Opponent, GameZonesEnum.Hand, random.GetItems(playableCardIds, length: 4));
            match.Advance(0.5f);
            TestMatch.Screen.turnHistoryManager.RecordChanges();
            // The numbers are read only after RecordChanges, so that what the dealing changed
            // belongs to the turn that is excluded just below.
            var (lifeBefore, turnCountBefore) = (GetAllLife(), TestMatch.Screen.GetTurnHistory.Count);
            // The recent turns begin after the last turn in which the player has acted.
            TestMatch.Screen.GetTurnHistory[^1].HasTurnOwnerActed = true;
            GameplayService.Instance!.gameplayController!.StopTurn(TestMatch.Player);
            // Two more turns are the opponent's turn and the player's next one: with 3 turns
            // before, the wait ends at 5, once no step is pending. The end of the match also stops
            // the wait, since no further turn would come.
            match.AdvanceUntil(() => GameplayService.gameState.gameEnded
                || TestMatch.Screen.GetTurnHistory.Count == turnCountBefore + 2
                && GameplayService.steps.IsIdle);
            match.Advance(1);
            if (!GameplayService.gameState.gameEnded)
                CheckRecentActions(lifeBefore, GetAllLife(),
                    [.. RecentTurnsRow.FindRecentTurns(TestMatch.Screen.GetTurnHistory)
                        .SelectMany(static turn => turn.ShownActions)]);
        }
    }

    /// <summary>
    /// Checks only targets that existed before the turn; cards that arrive during it have no old
    /// life to compare with.
    /// </summary>
    static void CheckRecentActions(Dictionary<TurnHistoryManager.Target, int> lifeBefore,
        Dictionary<TurnHistoryManager.Target, int> lifeAfter, List<TurnHistoryManager.TurnAction> recentActions)
    {
        var summary = string.Join("\n", recentActions.Select(static action =>
            $"{action.actionType} {GetName(action.cardID1)}: {string.Join(", ", action.outcomes.Select(Describe))}"));
        foreach (var (target, oldLife) in lifeBefore)
        {
            var outcomes = recentActions.SelectMany(static action => action.outcomes)
                .Where(outcome => outcome.target == target).ToList();
            // Armour is added because a hero's number includes it. A hero who goes from 42 to 39
            // may have lost 2 armour and 1 life, and the outcomes must then add up to -3.
            if (lifeAfter.TryGetValue(target, out var newLife))
                Assert.True(newLife - oldLife == outcomes.Sum(static outcome => outcome.life + outcome.armour),
                    $"{GetName(target.cardID)} went from {oldLife} to {newLife}, "
                    + $"and the summary lists:\n{summary}");
            else
                Assert.True(outcomes.Count(static outcome => outcome.addOrRemove == AddOrRemove.Removed) == 1,
                    $"{GetName(target.cardID)} has gone, and the summary lists:\n{summary}");
        }
    }

    static string Describe(Outcome outcome) =>
        $"{GetName(outcome.target.cardID)} {outcome.attack:+0;-0}/{outcome.life:+0;-0} {outcome.addOrRemove}";

    static Dictionary<TurnHistoryManager.Target, int> GetAllLife()
    {
        var allLife = new Dictionary<TurnHistoryManager.Target, int>();
        foreach (var player in new[] { TestMatch.Player, TestMatch.Opponent })
        {
            // A hero has no card, so the player's id together with NoCard serves as the key.
            allLife[new(player.photonID, TurnHistoryManager.NoCard)] = player.lifeAndArmor;
            foreach (var card in player.board.cards)
                allLife[TurnHistoryManager.ToTarget(card)] = card.life.effectiveValue;
        }
        return allLife;
    }

    static string GetName(CardID card) =>
        card == TurnHistoryManager.NoCard ? "A hero" : CardService.instance.GetCard(card)?.name ?? $"{card}";

    /// <summary>
    /// Both copies receive the same instance ids, because nextInstanceId grows only after the loop
    /// over the copies. Four cards dealt at 300,000 get 300,000 to 300,003 in both, and the next
    /// call starts at 300,004.
    /// </summary>
    void SetCardsAndMana(PlayerInfo player, GameZonesEnum zone, int[] cardIds)
    {
        foreach (var matchCopy in TestMatch.StateCopies)
        {
            var owner = matchCopy.GetPlayer(player.photonID)!;
            owner.mana.baseValue = 8;
            var runtimeZone = owner.namedZones[zone];
            while (runtimeZone.cards.Count > 0)
                runtimeZone.RemoveCard(runtimeZone.cards[0]);
            for (var i = 0; i < cardIds.Length; i++)
                runtimeZone.AddCard(DemoMatch.CreateCard(matchCopy, owner, cardIds[i], nextInstanceId + i));
        }
        nextInstanceId += cardIds.Length;
    }
}
