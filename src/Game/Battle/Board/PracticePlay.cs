namespace Korvu.Gameplay;

/// <summary>Plays cards automatically, to show what they do.</summary>
static class PracticePlay
{
    /// <summary>The pause after each card, in seconds.</summary>
    const float Pause = 2;

    /// <summary>Plays the cards one after the other, each on its first valid target.</summary>
    public static IEnumerator PlayCards(int[] ids)
    {
        var own = GameplayService.gameState.currentPlayer!;
        foreach (var id in ids)
        {
            var view = own.HandCards.OfType<CardView>().First(view => view.card.cardId.id == id);
            view.card.placementIndex = own.board.cards.Count;
            ((Player)own.player).TryPlayCard(view, FindTarget(view));
            yield return Wait.For(static () => GameplayService.ActionQueue.IsIdle && GameplayService.steps.IsIdle);
            yield return Wait.Seconds(Pause);
            foreach (var copy in (ReadOnlySpan<GameState>)[MasterServerManager.Instance!.gameState,
                GameplayService.gameState])
                copy.GetPlayer(own.photonID)!.mana.baseValue = 10;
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
