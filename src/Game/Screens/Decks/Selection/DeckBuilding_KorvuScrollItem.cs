using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Popups;

namespace Korvu.Game.Screens.Decks;

/// <summary>A creature in the deck selection, where it sits in a boat with its decks.</summary>
public sealed class DeckBuilding_KorvuScrollItem : Component
{
    UILocLabelTextMesh m_korvuName = null!;
    CreaturePicture m_korvuImage = null!;
    Button m_editNameButton = null!;
    Action<string>? m_onNameChangeAction;
    string name = "";

    internal static DeckBuilding_KorvuScrollItem AddCreature(SceneObject boat)
    {
        var area = boat.AddArea("Captain");
        area.PlaceTopLeft(30, 16, 340, 300);
        area.Object.Add<Painting>(static painting => painting.IsRaycastTarget = false);
        return area.Object.Add<DeckBuilding_KorvuScrollItem>(item =>
            item.m_korvuImage = area.Object.Add<CreaturePicture>());
    }

    /// <summary>Must be called after the boat's hull is added, so that the name plate is in front of it.</summary>
    internal void AddNamePlate(SceneObject boat)
    {
        var plate = boat.AddBoard(Palette.Honey);
        plate.Area.Place(Vector2.Zero, new(56, 50), new(330, 82));
        m_korvuName = plate.Object.AddText("", TextStyle.Title with { Size = 46 });
        m_editNameButton = plate.Object.AddIconButton("pencil", Tone.Blue, OnEditNameButtonPressed);
        m_editNameButton.Area.Place(new(1, 0.5f), new(-8, 0), new(62, 66));
        m_editNameButton.Object.GetInChildren<Image>(true)!.Area.Fill(13, 13, 13, 13);
        m_editNameButton.AddTooltip(LocIDs.DeckBuilding_EditName);
    }

    public void Refresh(SimpleKorvuItem korvu, Action<string>? onNameChangeAction)
    {
        (m_onNameChangeAction, name) = (onNameChangeAction, korvu.name);
        m_korvuName.SetTextDirectly(name);
        m_korvuImage.Show(korvu.localData, Pose.Greeting);
        m_editNameButton.Object.SetActive(onNameChangeAction is not null);
        m_korvuName.Area.Fill(24, 4, onNameChangeAction is null ? 24 : 88, 6);
    }

    public void OnEditNameButtonPressed() =>
        Service.Get<UIPanelService>().GetPopup<PNL_TextInputPopup>(General_UIPanelIds.TextInput)
            .Show(LocIDs.DeckBuilding_EnterKavomariName, OnKorvuNameChanged, PlayfabKorvuNameData.MaxNameLength,
                currentText: name).Forget();

    public void OnKorvuNameChanged(string newName) => m_onNameChangeAction?.Invoke(newName);
}
