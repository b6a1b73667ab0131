namespace Korvu.Cards;

/// <summary>
/// A card in a match, in the hand or on the board: a painted face, and above it the numbers that can change. It is a
/// canvas in the 3D scene, one unit wide, so that cards overlap in the order of their canvases.
/// </summary>
public abstract class CardRender : Component
{
    public CardQuality quality;

    /// <summary>Shows the card as gold, even if its id does not say so.</summary>
    public bool isGoldOverride;

    public RenderType renderType = RenderType.Hand;
    public CardID cardId;
    public UI_CardData? cardData;

    public Canvas Canvas = null!;
    public CardPicture Picture = null!;

    /// <summary>The object with the face and everything on it. It is hidden until the face has been painted.</summary>
    public SceneObject front = null!;

    public bool IsCardGold() => isGoldOverride || cardId.isGold;

    public void SetGold(bool isGold) => cardId.isGold = isGold;

    /// <summary>
    /// Shows a card from the catalogue. The numbers appear at once, the face when it has been painted.
    /// </summary>
    public virtual Task RenderCard(CardID cardId)
    {
        this.cardId = new CardID(cardId.id, cardId.isGold || isGoldOverride);
        cardData = CardService.instance.GetRequiredUICardData(cardId);
        return RenderCard(cardData);
    }

    /// <summary>
    /// Shows the same card with other numbers. The old face stays until the new one has been painted.
    /// </summary>
    public virtual Task RenderCard(UI_CardData cardData)
    {
        EnableHighlight(false);
        SetAttack(cardData.Attack, 0);
        SetLife(cardData.Life, true, 0);
        return Task.CompletedTask;
    }

    /// <summary>Shows the triggers of the card's abilities, which are given by name.</summary>
    public virtual void UpdateTriggers(List<string> triggers) { }

    public virtual void UpdatePassives(List<CardPassivesEnum> passives) { }

    /// <param name="displayStatChange">Whether the difference pops up beside the number.</param>
    /// <param name="lerpTime">How long the number counts to its new value, in seconds.</param>
    public virtual void SetLife(int amount, bool displayStatChange, float lerpTime) { }

    public virtual void SetAttack(int amount, float lerpTime) { }

    public virtual void EnableHighlight(bool active) { }

    /// <summary>Shows whether the player can pay for the card.</summary>
    public virtual void ManaActive(bool enabled) { }

    public virtual void SetBackVisibility(bool isVisible) { }

    public virtual void ShowCardBackWithMaterial(Material cardMat) { }

    /// <summary>Takes effect the next time the card is rendered.</summary>
    public virtual void SetOverrideFrame(OverrideFrame overrideFrame) { }

    /// <summary>Hides the front and the back.</summary>
    public virtual void ResetAllMeshes() => front.SetActive(false);
}
