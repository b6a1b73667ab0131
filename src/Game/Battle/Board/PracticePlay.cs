namespace Korvu.Gameplay;

/// <summary>Plays cards of the player automatically, to show what they do.</summary>
static class PracticePlay
{
    /// <summary>The pause after each card, in seconds.</summary>
    const float Pause = 2;

    /// <summary>Plays the cards one after the other, each on its first valid target.</summary>
    public static IEnumerator PlayCards(int[] ids)
    {
        var localPlayer = GameplayService.gameState.currentPlayer!;
        foreach (var id in ids)
        {
            var view = localPlayer.HandCards.OfType<CardView>().First(handCard => handCard.card.cardId.id == id);
            view.card.placementIndex = localPlayer.board.cards.Count;
            ((Player)localPlayer.player).TryPlayCard(view, FindTarget(view));
            yield return Wait.Until(static () => GameplayService.ActionQueue.IsIdle && GameplayService.steps.IsIdle);
            yield return Wait.Seconds(Pause);
            foreach (var gameState in (ReadOnlySpan<GameState>)[MasterServerManager.Instance!.gameState,
                GameplayService.gameState])
                gameState.GetPlayer(localPlayer.photonID)!.mana.baseValue = 10;
        }
    }

    static TargetData? FindTarget(CardView view) =>
        !view.RequireHandTargeting() && !view.RequirePreBoardTargeting() ? null
        : view.GetTargets() switch
        {
            [PlayerAvatar hero, ..] => TargetData.Hero(hero.playerInfo),
            [{ card: { } fighter }, ..] => TargetData.Card(fighter),
            _ => null,
        };
}
