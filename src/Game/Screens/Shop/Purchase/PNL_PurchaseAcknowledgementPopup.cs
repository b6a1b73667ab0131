using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.Shop;

/// <summary>Tells whether the player has bought something, or not.</summary>
public sealed class PNL_PurchaseAcknowledgementPopup : PNL_YesNoPopup
{
    public SceneObject successfulPurchasePanel = null!, unsucessfulPurchasePanel = null!;
    public LocID successfulPurchaseLocId = LocIDs.Shop_PurchaseSuccessful, unsuccessfulPurchaseLocId = LocIDs.Shop_PurchaseUnsuccessful;

    public static new UIPanelReference Template => UIPanelReference.Of<PNL_PurchaseAcknowledgementPopup>(General_UIPanelIds.PurchaseSuccessful, static panel =>
    {
        var board = Furnish(panel, panel.UI_ConfirmPurchase);
        panel.successfulPurchasePanel = board.AddOnlooker("pack-king", 0, 345).Object;
        panel.unsucessfulPurchasePanel = board.AddOnlooker("beggar", 0, 330).Object;
        // There is nothing to choose from.
        panel.YesButton.On(Key.Escape);
        // It would only say the same twice.
        panel.PopupTitle!.Object.Parent!.SetActive(false);
    });

    public void Show(bool purchaseSuccessful, Action onClick)
    {
        successfulPurchasePanel.SetActive(purchaseSuccessful);
        unsucessfulPurchasePanel.SetActive(!purchaseSuccessful);
        var text = purchaseSuccessful ? successfulPurchaseLocId : unsuccessfulPurchaseLocId;
        Show(text, text, onClick, yesButtonID: LocIDs.Confirm_Ok, noButtonID: LocIDs.None).Forget();
        // Without a title, the words have the whole sheet.
        PopupBodyText!.Area.Fill(Look.Margin, 80, Look.Margin, 40);
    }

    /// <summary>Who has bought something has something to lose, and is asked whether he wants an account that finds him anywhere.</summary>
    public void UI_ConfirmPurchase()
    {
        OnYesButtonPressed();
        // In line behind the page: after a pause the question would leap under a pointer that is on its way elsewhere.
        if (successfulPurchasePanel.IsActiveSelf)
            UIPanelService.GetPanel<PNL_AccountLinking>().Offer();
    }
}
