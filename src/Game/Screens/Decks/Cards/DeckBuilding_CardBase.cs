/*
 * Holds the card data, the counts and the optional views that tiles have in common. Refresh stores
 * the data and passes it to whichever views are set, so a tile only needs to assign the parts it
 * has. During a drag, the list calls StartDrag, UpdatePosition and StopDrag on the copy that
 * follows the pointer.
 */
namespace Korvu.Game.Screens.Decks;

/// <summary>A tile that shows a card, a power or a card back.</summary>
public abstract class DeckBuilding_CardBase : Component
{
    protected UI_CardData? m_uicardData;
    protected int m_numOwned, m_amountToShow;
    protected bool m_availableToDrag = true;

    public CardRenderUI? cardRenderUI { get; set; }

    public CompactCard? compactCard { get; set; }

    public UILocLabelTextMesh? m_name { get; set; }

    public UILocLabelTextMesh? m_amountText { get; set; }

    public int NumOwned => m_numOwned;

    public int AmountToShow => m_amountToShow;

    public UI_CardData? UICardData => m_uicardData;

    public bool AvailableToDrag => m_availableToDrag;

    public virtual void Refresh(UI_CardData uiCardData, int amount, int numOwned)
    {
        var cardId = uiCardData.Card.currentId;
        // The full card is rendered again only if its id has changed or it has not been rendered
        // yet. The call is not awaited, so Refresh can return before the picture is ready.
        if (cardRenderUI is { } fullCard && (fullCard.CardId != cardId || !fullCard.CardRendered))
            fullCard.RenderCard(cardId).Forget();
        compactCard?.Show(cardId);
        (m_uicardData, m_numOwned, m_amountToShow) = (uiCardData, numOwned, amount);
        UpdateName(() => KorvuStringGenerator.GetCardName(cardId.id));
        UpdateAmountText(amount);
    }

    public virtual void StartDrag() { }

    public virtual void StopDrag() { }

    /// <summary>Whether the tile is hidden while the player drags its card.</summary>
    public virtual bool DisableCardOnDrag() => false;

    public virtual void UpdatePosition(Vector3 cursorPos)
    {
        // If the pointer cannot be converted to the parent's local space, the tile stays where it
        // was.
        if (RectTransform.Of(Object.Parent!).ScreenToLocal(new(cursorPos.X, cursorPos.Y)) is { } position)
            Object.LocalPosition = new(position, 0);
    }

    public virtual void UpdateAmountText(int amount)
    {
        if (m_amountText is null)
            return;
        m_amountToShow = amount;
        // Zero gives an empty text, and so does a negative amount, which the card list uses as a
        // reason code. The parent's visibility is left unchanged in that case.
        if (amount <= 0)
        {
            m_amountText.SetTextDirectly("");
            return;
        }
        m_amountText.Set(LocIDs.DeckBuilding_Amount, [$"{amount}"]);
        m_amountText.Object.Parent!.SetActive(true);
    }

    public void UpdateName(Func<string> cardName) => m_name?.SetTextDirectly(cardName);
}
