namespace Korvu.Cards;

/// <summary>How a card looks in a match, in the hand or on the board.</summary>
public abstract class CardRender : Component
{
    public CardQuality quality;
    public bool isGoldOverride;
    public RenderType renderType = RenderType.Hand;
    public CardID cardId;
    public UI_CardData? cardData;

    public Canvas Canvas = null!;
    public CardImages images = null!;
    public SceneObject front = null!;

    public bool IsCardGold() => isGoldOverride || cardId.isGold;

    public void SetGold(bool isGold) => cardId.isGold = isGold;

    public virtual Task RenderCard(CardID cardId)
    {
        this.cardId = new CardID(cardId.id, cardId.isGold || isGoldOverride);
        cardData = CardService.instance.GetRequiredUICardData(cardId);
        return RenderCard(cardData);
    }

    /// <summary>
    /// The picture of a card in the hand is only updated by <see cref="CardRenderHand.RenderCard(CardID)"/>.
    /// </summary>
    public virtual Task RenderCard(UI_CardData cardData)
    {
        EnableHighlight(false);
        SetAttack(cardData.Attack, lerpTime: 0);
        SetLife(cardData.Life, displayStatChange: true, lerpTime: 0);
        return Task.CompletedTask;
    }

    /// <param name="triggers">The names of the events that activate the card's abilities.</param>
    public virtual void UpdateTriggers(List<string> triggers) { }

    public virtual void UpdatePassives(List<CardPassivesEnum> passives) { }

    /// <param name="lerpTime">How long the number counts to its new value, in seconds.</param>
    public virtual void SetLife(int amount, bool displayStatChange, float lerpTime) { }

    public virtual void SetAttack(int amount, float lerpTime) { }

    public virtual void EnableHighlight(bool active) { }

    /// <summary>Shows whether the player can pay for the card.</summary>
    public virtual void ManaActive(bool enabled) { }

    public virtual void SetBackVisibility(bool isVisible) { }

    public virtual void ShowCardBackWithMaterial(Material cardMat) { }

    /// <summary>The frame appears when the card is rendered the next time.</summary>
    public virtual void SetOverrideFrame(OverrideFrame overrideFrame) { }

    /// <summary>Currently unused.</summary>
    public virtual void ResetAllMeshes() => front.SetActive(false);
}
