using Korvu.Game.Screens.FrontEnd;
using Korvu.Game.Screens.Popups;
using Korvu.Game.UI;
using Korvu.Game.UI.Widgets;

namespace Korvu.Game.Screens.Shop;

/// <summary>Tells whether the player has bought something, or not.</summary>
public sealed class PNL_PurchaseAcknowledgementPopup : PNL_YesNoPopup
{
    public SceneObject successfulPurchasePanel = null!, unsucessfulPurchasePanel = null!;
    public LocID successfulPurchaseLocId = LocIDs.Shop_PurchaseSuccessful, unsuccessfulPurchaseLocId = LocIDs.Shop_PurchaseUnsuccessful;

    public static new UIPanelReference Template => UIPanelReference.Of<PNL_PurchaseAcknowledgementPopup>(General_UIPanelIds.PurchaseSuccessful, static panel =>
    {
        var board = Furnish(panel, panel.UI_ConfirmPurchase);
        panel.successfulPurchasePanel = board.AddOnlooker("pack-king", 0, 390).Object;
        panel.unsucessfulPurchasePanel = board.AddOnlooker("beggar", 0, 330).Object;
        // It would only say the same twice.
        panel.PopupTitle!.Object.Parent!.SetActive(false);
    });

    public void Show(bool purchaseSuccessful, Action onClick)
    {
        successfulPurchasePanel.SetActive(purchaseSuccessful);
        unsucessfulPurchasePanel.SetActive(!purchaseSuccessful);
        var text = purchaseSuccessful ? successfulPurchaseLocId : unsuccessfulPurchaseLocId;
        Show(text, text, onClick, yesButtonID: LocIDs.Confirm_Ok, noButtonID: LocIDs.None).Forget();
    }

    public void UI_ConfirmPurchase()
    {
        if (!FSM_Hub.accountLinked)
            UIPanelService.Show(Hub_UIPanelIds.AccountLinking);
        OnYesButtonPressed();
    }
}
