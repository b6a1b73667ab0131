/*
 * Shows a card with its number of copies, its rarity light and its labels for new and foil cards.
 * The template prepares a light and a burst of particles for each of four rarities, and
 * SetRewardData picks the light once the card is known. Rendering the card runs on without being
 * awaited, and IsFrontReadyToShow tells when it is done. OnFlippingStarted sets off the matching
 * particles and sound.
 */
using Korvu.Game.Cards.Faces;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A reward that consists of one or more copies of a card.</summary>
public sealed class UI_RewardOpening_RewardItem_Card : UI_RewardOpening_RewardItem
{
    public CardRenderUI card = null!;
    public List<UI_RewardItem_RarityHighlight> highlights = [], revealFx = [];
    public UILocLabelTextMesh cardAmountText = null!;
    public UI_CardData? cardData;

    SceneObject newCardRibbon = null!, foilPlate = null!;
    int copyCount;

    public static Template Template { get; } = CreateTemplate<UI_RewardOpening_RewardItem_Card>(static (item, front) =>
    {
        foreach (var rarity in (ReadOnlySpan<CardRarityEnum>)
            [CardRarityEnum.Common, CardRarityEnum.Rare, CardRarityEnum.Epic, CardRarityEnum.Legendary])
        {
            item.highlights.Add(new(rarity, AddGlow(item.highlightParent!, rarity)));
            Color32 rarityColor = new(Emblems.GetRarityColor(rarity).Red, Emblems.GetRarityColor(rarity).Green,
                Emblems.GetRarityColor(rarity).Blue, 255);
            // The particles hang on the card part and not on the face, whose width is 0 until the
            // back is gone. Their count grows by 22 per step of the enum's value.
            item.revealFx.Add(
                new(rarity, AddParticles(item.childTransform, rarityColor, count: 12 + 22 * (int)rarity)));
        }
        item.card = CardTemplates.MenuCard(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(front);
        item.card.Area.Place(new(0.5f), default, Size, new(0.5f));
        var amountPlate = front.AddPlate(Tone.Plum);
        amountPlate.Area.Place(new(0.5f, 1), new(0, 4), new(116, 66), new(0.5f));
        item.cardAmountText = amountPlate.Object.AddText("", TextStyle.Number with { Size = 48 });
        var ribbon = front.AddCloth(Palette.Red);
        ribbon.Area.Place(new(1, 1), new(-24, -8), new(150, 56), new(0.5f));
        ribbon.Object.LocalAngles = new(0, 0, -14);
        ribbon.Object.AddLabel(LocIDs.RewardOpening_New, TextStyle.Caption with { Size = 38 }).Area.Fill(8, 2, 8, 2);
        item.newCardRibbon = ribbon.Object;
        var foilPlate = front.AddPlate(Tone.Gold);
        foilPlate.Area.Place(new(0.5f, 0), new(0, -40), new(170, 56), new(0.5f));
        foilPlate.Object.AddLabel(LocIDs.Armory_Foil, TextStyle.Caption with { Size = 36 }).Area.Fill(10, 2, 10, 2);
        item.foilPlate = foilPlate.Object;
    });

    /// <summary>
    /// The key contains the name of the enum member, as in DeckBuilding_Rarity_Epic, so renaming a
    /// member changes it.
    /// </summary>
    public override LocID Title => new($"DeckBuilding_Rarity_{Rarity}");

    public override CardRarityEnum Rarity => cardData?.Rarity?.rarityType ?? CardRarityEnum.Common;

    // GetNumOwnedCards already counts the copies in this reward.
    public override bool IsNewCard =>
        cardData is { } data && CardService.instance.GetNumOwnedCards(data.Card.currentId) <= copyCount;

    internal override bool IsFrontReadyToShow => !card.CurrentlyRendering;

    public override void SetRewardData(RewardData reward, Action OnAllRewardsFlipped)
    {
        base.SetRewardData(reward, OnAllRewardsFlipped);
        var newCard = reward.cardItem!.newCardData;
        var cardId = new CardID(newCard.itemId, newCard.countGold > 0);
        // IsNewCard compares with this count, so it must be set before the ribbon is. With 2
        // copies here, 2 owned cards mean a new card and 3 do not.
        copyCount = cardId.isGold ? newCard.countGold : newCard.countStandard;
        cardAmountText.SetTextDirectly($"×{copyCount}");
        // The parent is the plate, so a single copy shows neither plate nor number.
        cardAmountText.Object.Parent!.SetActive(copyCount > 1);
        // Rarity and IsNewCard read this field, so the ribbon and the lights below depend on it
        // being set first.
        cardData = CardService.instance.GetUICardData(cardId);
        newCardRibbon.SetActive(IsNewCard);
        foilPlate.SetActive(cardId.isGold);
        card.RenderCard(cardId).Forget();
        // Activation is what sets off a burst, so the effects must be inactive before the turn
        // starts.
        revealFx.ForEach(static effect => effect.highlight.SetActive(false));
        foreach (var (rarity, highlight) in highlights)
            highlight.SetActive(rarity == Rarity);
    }

    public override void OnFlippingStarted()
    {
        if (cardData is null)
            return;
        revealFx.Find(effect => effect.rarity == Rarity)?.highlight.SetActive(true);
        // Gold comes before rarity: a gold common card plays CardOpening_Flip_Foil, and a standard
        // epic one CardOpening_Flip_Rare.
        World.Audio.Play("CardOpening_Flip"
            + (card.CardId.isGold ? "_Foil" : Rarity > CardRarityEnum.Common ? "_Rare" : "_Common"));
    }
}
