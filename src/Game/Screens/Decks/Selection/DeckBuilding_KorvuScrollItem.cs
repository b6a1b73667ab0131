/*
 * Shows the Korvu on a boat as a picture with a name plate and, if allowed, a pencil button for
 * renaming. It is built in two steps, AddTo and then AddNamePlate, and both must have run before
 * Refresh, which writes to the fields they set. A new name travels from the text popup through
 * OnKorvuNameChanged to the callback given to the latest Refresh.
 */
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.Decks;

public sealed class DeckBuilding_KorvuScrollItem : Component
{
    UILocLabelTextMesh m_korvuName = null!;
    KorvuPicture m_korvuImage = null!;
    Button m_editNameButton = null!;
    Action<string>? m_onNameChangeAction;
    /// <summary>
    /// Serves as the popup's placeholder. It changes in Refresh, so a newly typed name appears here
    /// after the owner refreshes the item.
    /// </summary>
    string currentName = "";

    internal static DeckBuilding_KorvuScrollItem AddTo(SceneObject boat)
    {
        var area = boat.AddArea("Captain");
        area.PlaceTopLeft(30, 16, 340, 300);
        area.Object.Add<ArtworkImage>(static painting => painting.IsRaycastTarget = false);
        return area.Object.Add<DeckBuilding_KorvuScrollItem>(item =>
            item.m_korvuImage = area.Object.Add<KorvuPicture>());
    }

    /// <summary>Call this after adding the boat's hull, which would otherwise hide the name plate.</summary>
    internal void AddNamePlate(SceneObject boat)
    {
        var plate = boat.AddWoodBoard(Palette.Honey);
        plate.Area.Place(Vector2.Zero, new(56, 50), new(330, 82));
        m_korvuName = plate.Object.AddText("", TextStyle.Title with { Size = 46 });
        m_editNameButton = plate.Object.AddIconButton("pencil", Tone.Blue, OnEditNameButtonPressed);
        m_editNameButton.Area.Place(new(1, 0.5f), new(-8, 0), new(62, 66));
        m_editNameButton.Object.GetInChildren<Image>(includeInactive: true)!.Area
            .Fill(left: 13, bottom: 13, right: 13, top: 13);
        m_editNameButton.AddTooltip(LocIDs.DeckBuilding_EditName);
    }

    public void Refresh(SimpleKorvuItem korvu, Action<string>? onNameChangeAction)
    {
        (m_onNameChangeAction, currentName) = (onNameChangeAction, korvu.name);
        m_korvuName.SetTextDirectly(currentName);
        m_korvuImage.Show(korvu.localData, Pose.Greeting);
        m_editNameButton.Object.SetActive(onNameChangeAction is not null);
        // The pencil button takes 62 plus an inset of 8 at the right, so a margin of 88 leaves 18
        // between text and button. Without the button, both sides get 24.
        m_korvuName.Area.Fill(left: 24, bottom: 4, right: onNameChangeAction is null ? 24 : 88, top: 6);
    }

    public void OnEditNameButtonPressed() =>
        Service.Get<UIPanelService>().GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput)
            .Show(LocIDs.DeckBuilding_EnterKavomariName, OnKorvuNameChanged, PlayfabKorvuNameData.MaxNameLength,
                placeholderText: currentName).Forget();

    public void OnKorvuNameChanged(string newName) => m_onNameChangeAction?.Invoke(newName);
}
