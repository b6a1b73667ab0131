namespace Korvu;

/// <summary>
/// Adds new cards to a hand. If the ability targets players, they get the card that it names. If it targets cards, its
/// owner gets copies of them.
/// </summary>
public class AddCardToHand : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        var cardId = new CardID(abilityData.Get(AbilityKeywords.CardID, 0), false);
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

            if (abilityData.Get(AbilityKeywords.Delay) is { } delay)
            {
                if (card != null && !state.IsActive(card.ownerPlayer!)) delay++;
                player.AddEffect(new RuntimeEffect(0, AbilityEffect.AddCardToHand, delay,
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
