using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.Shop;

/// <summary>Tells the player whether the purchase was successful.</summary>
public sealed class PNL_PurchaseAcknowledgementPopup : PNL_YesNoPopup
{
    public SceneObject successfulPurchasePanel = null!, unsucessfulPurchasePanel = null!;
    public LocID successfulPurchaseLocId = LocIDs.Shop_PurchaseSuccessful,
        unsuccessfulPurchaseLocId = LocIDs.Shop_PurchaseUnsuccessful;

    public static new UIPanelReference Template =>
        UIPanelReference.Create<PNL_PurchaseAcknowledgementPopup>(General_UIPanelIds.PurchaseSuccessful, static panel =>
        {
            var board = AddParts(panel, panel.UI_ConfirmPurchase);
            panel.successfulPurchasePanel = board.AddCharacterBehind("pack-king", 0, 345).Object;
            panel.unsucessfulPurchasePanel = board.AddCharacterBehind("beggar", 0, 330).Object;
            // The popup has only one button, so Escape presses it.
            panel.YesButton.WithShortcut(Key.Escape);
            // The title is hidden, because it would repeat the text.
            panel.PopupTitle!.Object.Parent!.SetActive(false);
        });

    public void Show(bool purchaseSuccessful, Action onClick)
    {
        successfulPurchasePanel.SetActive(purchaseSuccessful);
        unsucessfulPurchasePanel.SetActive(!purchaseSuccessful);
        var text = purchaseSuccessful ? successfulPurchaseLocId : unsuccessfulPurchaseLocId;
        Show(text, text, onClick, yesButtonID: LocIDs.Confirm_Ok, noButtonID: LocIDs.None).Forget();
        // The text also uses the space of the hidden title.
        PopupBodyText!.Area.Fill(Theme.Margin, 80, Theme.Margin, 40);
    }

    /// <summary>Closes the popup. After a successful purchase, asks a player without a login to add one.</summary>
    public void UI_ConfirmPurchase()
    {
        OnYesButtonPressed();
        // Asks at once. If the question appeared later, the player could answer it by accident.
        if (successfulPurchasePanel.IsActiveSelf)
            UIPanelService.GetPanel<PNL_AccountLinking>().OfferLinking();
    }
}
