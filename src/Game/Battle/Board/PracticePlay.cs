namespace Korvu.Gameplay;

/// <summary>The player's hand moves by itself, for whoever wants to see what a card does.</summary>
static class PracticePlay
{
    /// <summary>Seconds to look at what a card has done.</summary>
    const float Pause = 2;

    /// <summary>Plays them one after the other, each at the first target that it finds.</summary>
    public static IEnumerator Cards(int[] ids)
    {
        var own = GameplayService.gameState.currentPlayer!;
        foreach (var id in ids)
        {
            var view = own.HandCards.OfType<CardView>().First(view => view.card.cardId.id == id);
            view.card.placementIndex = own.board.cards.Count;
            ((Player)own.player).TryPlayCard(view, Aim(view));
            yield return Wait.For(static () => GameplayService.ActionQueue.IsIdle && GameplayService.steps.IsSettled);
            yield return Wait.Seconds(Pause);
            foreach (var copy in (ReadOnlySpan<GameState>)[MasterServerManager.Instance!.gameState, GameplayService.gameState])
                copy.GetPlayer(own.photonID)!.mana.baseValue = 10;
        }
    }

    static TargetData? Aim(CardView view) =>
        !view.RequireHandTargeting() && !view.RequirePreBoardTargeting() ? null
        : view.GetTargets() switch
        {
            [PlayerAvatar hero, ..] => TargetData.Hero(hero.playerInfo),
            [{ card: { } fighter }, ..] => TargetData.Card(fighter),
            _ => null,
        };
}
