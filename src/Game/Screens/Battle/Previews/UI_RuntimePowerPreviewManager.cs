/*
 * Shows a power enlarged, with its medal, cost, name and description on a frame and the notes on
 * its keywords beside it. AddTo builds the parts and lets the base class add the notes and the tap
 * overlay; after that, SetRuntimePowerData can be called for one power after another. Waiting for
 * a tap is left to the base class.
 */
using Korvu.Game.Cards.Faces;

namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Shows the effect and the cost of a Korvu's power.</summary>
public sealed class UI_RuntimePowerPreviewManager : UI_RuntimePreviewManager
{
    ArtworkImage picture = null!;
    UILocLabelTextMesh cost = null!, powerName = null!, description = null!;

    public void SetRuntimePowerData(RuntimePower power)
    {
        RemoveTargetArrow();
        picture.Artwork = HudSide.CreatePowerMedal(power.powerReference);
        cost.SetTextDirectly($"{power.korvuPowerCost}");
        powerName.SetTextDirectly(() => KorvuStringGenerator.GetPowerName(power.korvuPowerID, power));
        description.SetTextDirectly(() =>
            KorvuStringGenerator.GetPowerDesc(power.korvuPowerID, power), _hasMarkup: true);
        notes.Show(GetGlossary(power));
    }

    internal static UI_RuntimePowerPreviewManager AddTo(SceneObject parent) =>
        parent.Add<UI_RuntimePowerPreviewManager>(preview =>
        {
            var frame = parent.AddFrame();
            frame.IsRaycastTarget = false;
            frame.Area.Place(new(0.5f), new(-240, -40), new(520, 560));
            preview.picture = frame.Object.AddPainting(new Medal("paw-print", Color.White), "Power");
            // Centred on the upper edge of the frame, so half of its 260 stands out above.
            preview.picture.Area.Place(new(0.5f, 1), new(0, 0), new(260), new(0.5f));
            preview.cost = frame.Object.AddNumber(Emblems.PaintCost, new(-112, 84), size: 104, new(0.5f, 1));
            preview.powerName = frame.Object.AddText("", TextStyle.PaperTitle with { Size = 50 });
            preview.powerName.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One,
                left: 40, bottom: -230, right: 40, top: 140);
            preview.description = frame.Object.AddText("", TextStyle.PopupText with { Size = 42 });
            // The upper margin of 236 begins just below the name, which ends 230 beneath the upper
            // edge.
            preview.description.Area.Fill(48, 48, 48, 236);
            // Makes the notes that SetRuntimePowerData fills, and puts the tap area behind the
            // frame.
            preview.AddCommonParts();
        });
}
