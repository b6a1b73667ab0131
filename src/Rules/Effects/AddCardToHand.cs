namespace Korvu;

/// <summary>Adds new cards to a hand: a card that the ability names, or copies of the targeted cards.</summary>
public class AddCardToHand : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var cardId = new CardID(abilityData.Get(AbilityKeywords.CardID, 0), _isGold: false);
        if (state.environment.GetFullCatalogCard(cardId) == null)
        {
            state.environment.LogWarning($"Could not add Card {cardId.id} to a hand");
            return;
        }

        foreach (var player in targetPlayer)
        {
            var cards = new List<RuntimeCard>();
            for (var remaining = abilityData.Get(AbilityKeywords.Amount, 1); remaining > 0; remaining--)
                cards.Add(player.CreateRuntimeCard(cardId)!);

            if (abilityData.Get(AbilityKeywords.Delay) is { } delayInTurns)
            {
                // During the opponent's turn, the delay must be one longer, because the end of that turn already
                // shortens it.
                if (card != null && !state.IsActive(card.ownerPlayer!)) delayInTurns++;
                player.AddEffect(new RuntimeEffect(id: 0, AbilityEffect.AddCardToHand, delayInTurns,
                    receiver => state.effectSolver!.DrawSpecificCards(receiver, cards)));
            }
            else
            {
                state.effectSolver!.DrawSpecificCards(player, cards);
            }
        }
    }

    public override void ResolveCardTarget(
        GameState state, List<RuntimeCard> targetCard, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (card?.ownerPlayer is not { } owner) return;
        foreach (var target in targetCard)
            if (target.cardReference != null)
                state.effectSolver!.DrawSpecificCards(owner, [owner.CreateRuntimeCard(target.cardId)!]);
    }
}
