/*
 * Plays the given cards one after another from the local player's hand, choosing targets by
 * itself. It waits for the game to settle after each card and then refills the mana in both copies
 * of the match.
 */
namespace Korvu.Gameplay;

/// <summary>Plays cards automatically in an exhibit, to show what they do.</summary>
static class DemoPlay
{
    const float SecondsBetweenCards = 2;

    public static IEnumerator PlayCards(int[] cardIds)
    {
        const int manaForNextCard = 10;
        var localPlayer = GameplayService.gameState.currentPlayer!;
        foreach (var cardId in cardIds)
        {
            // Throws if no card in the hand has this id.
            var view = localPlayer.HandCards.OfType<CardView>().First(handCard => handCard.card.cardId.id == cardId);
            // With three fighters on the board this is 3, the place after the last one.
            view.card.placementIndex = localPlayer.board.cards.Count;
            ((Player)localPlayer.player).TryPlayCard(view, FindTarget(view));
            yield return Wait.Until(static () => GameplayService.ActionQueue.IsIdle && GameplayService.steps.IsIdle);
            yield return Wait.Seconds(SecondsBetweenCards);
            foreach (var gameState in (ReadOnlySpan<GameState>)[MasterServerManager.Instance!.gameState,
                GameplayService.gameState])
                gameState.GetPlayer(localPlayer.photonID)!.mana.baseValue = manaForNextCard;
        }
    }

    /// <summary>
    /// Takes the first target on offer, a hero or a card. The result is null if the card needs no
    /// target or none is found.
    /// </summary>
    static TargetData? FindTarget(CardView view) =>
        !view.RequireHandTargeting() && !view.RequirePreBoardTargeting() ? null
        : view.GetTargets() switch
        {
            [PlayerAvatar hero, ..] => TargetData.Hero(hero.playerInfo),
            [{ card: { } fighter }, ..] => TargetData.Card(fighter),
            _ => null,
        };
}
