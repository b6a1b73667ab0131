using Korvu.Game.UI;
using Korvu.Game.UI.Materials;
using Korvu.Game.UI.Widgets;

namespace Korvu.Gameplay;

/// <summary>Asks for a target, above the board.</summary>
public sealed class PNL_SelectATarget : UIPanel_Popup
{
    public static UIPanelReference Template => UIPanelReference.Of<PNL_SelectATarget>(CardGame_UIPanelIds.SelectATarget, static panel =>
    {
        var band = panel.Object.AddBand(LocIDs.Gameplay_SelectATarget, Dyes.Red);
        band.Sign.At(new(0.5f, 1), new(0, -16), new(560, 92), new(0.5f, 1));
    });
}
