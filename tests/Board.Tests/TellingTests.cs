/*
 * Runs seeded random turns in an Arena and compares the life on the board with what the missed
 * turns tell about it. Look takes the numbers before and after, Deal fills boards and hands, and
 * Compare matches the difference with the outcomes of the shown actions. Within a round the order
 * matters: deal, let the history take note, read the life, mark the turn as seen, and only then
 * end it. A round in which the match ends is not compared.
 */
using Korvu.Game.Screens.Battle.History;
using Korvu.Records.Content;

namespace Korvu.Board.Tests;

/// <summary>
/// Lets turns pass with random cards while the player is not looking. The summary afterwards must name everything that
/// happened, and each thing once.
/// </summary>
public sealed class TellingTests
{
    const int Turns = 4;

    static readonly int[] allCards = [.. GameTables.Shipped.CardCatalogue.Select(static card => card.currentId)
        .Where(static id => id != EquiptOrBuffWeapon.DefaultWeapon)];

    static readonly int[] allFighters = [.. GameTables.Shipped.CardCatalogue.Where(static card =>
        card.cardTypeId == (int)CardTypesEnum.Fighter).Select(static card => card.currentId)];

    /// <summary>
    /// The next unused instance id. It is shared by all calls of Deal, so cards from different
    /// calls cannot be confused when outcomes are matched by target.
    /// </summary>
    int number = 300_000;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Every_change_is_listed_once(int seed)
    {
        var random = new Random(seed);
        using var arena = new Arena();
        foreach (var player in new[] { Arena.Own, Arena.Enemy })
            Deal(player, GameZonesEnum.Board, random.GetItems(allFighters, 4));
        for (var turn = 0; turn < Turns && !GameplayService.gameState.gameEnded; turn++)
        {
            Deal(Arena.Enemy, GameZonesEnum.Hand, random.GetItems(allCards, 4));
            arena.Play(0.5f);
            // Comes between dealing and Look, so that the replaced cards are dealt with before the
            // life is read.
            Arena.Screen.turnHistoryManager.OnMatchDecided();
            var (before, turns) = (Look(), Arena.Screen.GetTurnHistory.Count);
            // Changes up to this point are already part of the noted life. Marking the newest turn
            // as seen keeps it out of the missed turns, which must cover only what follows.
            Arena.Screen.GetTurnHistory[^1].WasPlayerPresent = true;
            GameplayService.Instance!.gameplayController!.StopTurn(Arena.Own);
            // The && binds more tightly than the ||, so the end of the match stops the wait at
            // once, while two new turns count only when no step is pending.
            arena.PlayUntil(() => GameplayService.gameState.gameEnded || Arena.Screen.GetTurnHistory.Count == turns + 2
                && GameplayService.steps.IsIdle);
            arena.Play(1);
            if (!GameplayService.gameState.gameEnded)
                Compare(before, Look(),
                    [.. MissedTurn.FindMissedTurns(Arena.Screen.GetTurnHistory).SelectMany(static turn => turn.ShownActions)]);
        }
    }

    static void Compare(Dictionary<TurnHistoryManager.Target, int> before,
        Dictionary<TurnHistoryManager.Target, int> after, List<TurnHistoryManager.TurnAction> deeds)
    {
        // Used only in failure messages, where it shows the listed outcomes beside the numbers
        // that do not match.
        var story = string.Join("\n", deeds.Select(static deed =>
            $"{deed.actionType} {NameOf(deed.cardID1)}: {string.Join(", ", deed.outcomes.Select(static told => $"{NameOf(told.target.cardID)} {told.attack:+0;-0}/{told.life:+0;-0} {told.cardChange}"))}"));
        foreach (var (who, life) in before)
        {
            var told = deeds.SelectMany(static deed => deed.outcomes).Where(told => told.target == who).ToList();
            // Whoever is still there must have outcomes that add up to the difference: from 7 to
            // 4, they must give -3. Whoever is gone needs exactly one removal, so a death that is
            // missing or told twice fails.
            if (after.TryGetValue(who, out var now))
                Assert.True(now - life == told.Sum(static outcome => outcome.life + outcome.armour),
                    $"{NameOf(who.cardID)} went from {life} to {now}, and this was told:\n{story}");
            else
                Assert.True(told.Count(static outcome => outcome.cardChange == CardChange.Removed) == 1,
                    $"{NameOf(who.cardID)} has gone, and this was told:\n{story}");
        }
    }

    /// <summary>Returns the Life of all fighters and heroes.</summary>
    static Dictionary<TurnHistoryManager.Target, int> Look()
    {
        var life = new Dictionary<TurnHistoryManager.Target, int>();
        foreach (var player in new[] { Arena.Own, Arena.Enemy })
        {
            // The hero's number must include armour, because Compare adds the armour of the
            // outcomes to their life.
            life[new(player.photonID, TurnHistoryManager.NoCard)] = player.damageToDefeat;
            foreach (var card in player.board.cards)
                life[TurnHistoryManager.GetCardTarget(card)] = card.life.effectiveValue;
        }
        return life;
    }

    /// <summary>
    /// Falls back to the text of the id if the card service has no name for the card.
    /// </summary>
    static string NameOf(CardID card) =>
        card == TurnHistoryManager.NoCard ? "A hero" : CardService.instance.GetCard(card)?.name ?? $"{card}";

    /// <summary>Replaces all cards of a zone by these, in both copies of the match.</summary>
    void Deal(PlayerInfo player, GameZonesEnum zone, int[] cards)
    {
        foreach (var copy in new[] { MasterServerManager.Instance!.gameState, GameplayService.gameState })
        {
            var owner = copy.GetPlayer(player.photonID)!;
            owner.mana.baseValue = 8;
            var place = owner.namedZones[zone];
            while (place.cards.Count > 0)
                place.RemoveCard(place.cards[0]);
            // The counter is not changed inside the loop over the copies, so the card at one
            // position has the same instance id in both.
            for (var i = 0; i < cards.Length; i++)
                place.AddCard(PracticeMatch.CreateCard(copy, owner, cards[i], number + i));
        }
        number += cards.Length;
    }
}
