namespace Korvu.Cards;

/// <summary>
/// A card in a match, in the hand or on the board: its painted face, and over it the numbers that change. It is a canvas in the world,
/// one unit wide, so that whole cards cover each other in the order of their canvases.
/// </summary>
public abstract class CardRender : Component
{
    public CardQuality quality;

    /// <summary>Shows the card as gold whatever its id says.</summary>
    public bool isGoldOverride;

    public RenderType renderType = RenderType.Hand;
    public CardID cardId;
    public UI_CardData? cardData;

    public Canvas Canvas = null!;
    public CardPicture Picture = null!;

    /// <summary>The face with all that lies on it; hidden until it is painted.</summary>
    public SceneObject front = null!;

    public bool IsCardGold() => isGoldOverride || cardId.isGold;

    public void SetGold(bool isGold) => cardId.isGold = isGold;

    /// <summary>Shows a card of the catalogue. The numbers are there at once, the face when it is painted.</summary>
    public virtual Task RenderCard(CardID cardId)
    {
        this.cardId = new CardID(cardId.id, cardId.isGold || isGoldOverride);
        cardData = CardService.instance.GetShownCard(cardId);
        return RenderCard(cardData);
    }

    /// <summary>Shows the same card anew, with these numbers. The face before stays until the new one is painted.</summary>
    public virtual Task RenderCard(UI_CardData cardData)
    {
        EnableHighlight(false);
        SetAttack(cardData.Attack, 0);
        SetLife(cardData.Life, true, 0);
        return Task.CompletedTask;
    }

    /// <summary>The names of what makes its abilities fire.</summary>
    public virtual void UpdateTriggers(List<string> triggers) { }

    public virtual void UpdatePassives(List<CardPassivesEnum> passives) { }

    /// <param name="displayStatChange">Whether the difference pops up beside the number.</param>
    /// <param name="lerpTime">Seconds that the number takes to count there.</param>
    public virtual void SetLife(int amount, bool displayStatChange, float lerpTime) { }

    public virtual void SetAttack(int amount, float lerpTime) { }

    public virtual void EnableHighlight(bool active) { }

    /// <summary>Whether the player can pay for it.</summary>
    public virtual void ManaActive(bool enabled) { }

    public virtual void SetBackVisibility(bool isVisible) { }

    public virtual void ShowCardBackWithMaterial(Material cardMat) { }

    /// <summary>Takes effect with the next rendering.</summary>
    public virtual void SetOverrideFrame(OverrideFrame overrideFrame) { }

    /// <summary>Hides the face and the back.</summary>
    public virtual void ResetAllMeshes() => front.SetActive(false);
}
