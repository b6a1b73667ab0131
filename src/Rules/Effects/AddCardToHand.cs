namespace Korvu;

/// <summary>
/// Adds new cards to a hand. Targeted heroes get the card that the ability names. If cards are the targets, the
/// ability's owner gets copies of them.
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
            for (var left = abilityData.Get(AbilityKeywords.Amount, 1); left > 0; left--)
                cards.Add(player.CreateRuntimeCard(cardId)!);

            if (abilityData.Get(AbilityKeywords.Delay) is { } delay)
            {
                if (card != null && !state.IsActive(card.ownerPlayer!)) delay++;
                player.AddEffect(new RuntimeEffect(0, AbilityEffect.AddCardToHand, delay,
                    holder => state.effectSolver!.DrawSpecificCards(holder, cards)));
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
