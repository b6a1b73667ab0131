/*
 * Shows one of two characters and a matching text after a purchase, with a single button to close
 * the popup. Show must be called for each result, because it also sets the state that
 * UI_ConfirmPurchase reads later.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.Shop;

/// <summary>Tells the player whether a purchase was successful.</summary>
public sealed class PNL_PurchaseAcknowledgementPopup : PNL_YesNoPopup
{
    public SceneObject successfulPurchasePanel = null!, unsucessfulPurchasePanel = null!;
    public LocID successfulPurchaseLocId = LocIDs.Shop_PurchaseSuccessful,
        unsuccessfulPurchaseLocId = LocIDs.Shop_PurchaseUnsuccessful;

    public static new UIPanelReference Template =>
        UIPanelReference.Create<PNL_PurchaseAcknowledgementPopup>(General_UIPanelIds.PurchaseSuccessful, static panel =>
        {
            var board = AddFrameWithButtons(panel, panel.UI_ConfirmPurchase);
            panel.successfulPurchasePanel = board.AddCharacterBehind("pack-king", xFromCenter: 0, height: 345).Object;
            panel.unsucessfulPurchasePanel = board.AddCharacterBehind("beggar", xFromCenter: 0, height: 330).Object;
            // The popup has only one button, so Escape presses it.
            panel.YesButton.WithShortcut(Key.Escape);
            // Show passes the same text as title and body, so the title is hidden to avoid showing
            // it twice.
            panel.PopupTitle!.ParentArea.Object.SetActive(false);
        });

    public void Show(bool purchaseSuccessful, Action onClick)
    {
        successfulPurchasePanel.SetActive(purchaseSuccessful);
        unsucessfulPurchasePanel.SetActive(!purchaseSuccessful);
        var textId = purchaseSuccessful ? successfulPurchaseLocId : unsuccessfulPurchaseLocId;
        Show(titleID: textId, bodyID: textId, onClick, yesButtonID: LocIDs.Confirm_Ok, noButtonID: LocIDs.None)
            .Forget();
        // Without the title, the body can start 40 units from the top. The 80 units at the bottom
        // leave room for the button.
        PopupBodyText!.Area.Fill(left: Theme.Margin, bottom: 80, right: Theme.Margin, top: 40);
    }

    public void UI_ConfirmPurchase()
    {
        OnYesButtonPressed();
        // The active picture serves as the record of the result: only a successful purchase is
        // followed by the offer to link an account.
        if (successfulPurchasePanel.IsActiveSelf)
            UIPanelService.GetPanel<PNL_AccountLinking>().TryOfferLinking();
    }
}
