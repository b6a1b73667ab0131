using Korvu.Analytics;
using Korvu.Engine.Text;
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The button for one master (a computer opponent).</summary>
public sealed class UI_MainMenu_AiMastersItem : Component
{
    int masterId;
    Button button = null!;
    UI_MainMenu_AiMastersMenu parentMenu = null!;
    SceneObject lockView = null!, labels = null!, content = null!;
    UILocLabelTextMesh nameLabel = null!, disciplineLabel = null!, levelRequirementText = null!;

    internal static UI_MainMenu_AiMastersItem AddTo(SceneObject parent, int masterId)
    {
        var button = parent.AddCustomButton(Tone.Blue, null, out var content, radius: 64);
        return button.Object.Add<UI_MainMenu_AiMastersItem>(item =>
        {
            (item.masterId, item.button) = (masterId, button);
            button.OnClick += item.OnClick_SelectMaster;
            item.content = content;
            item.lockView = content.AddArea("Lock").Object;
            RectTransform.Of(item.lockView).Fill();
            item.lockView.AddIcon("padlock").Area.Fill(38, 44, 38, 20);
            item.levelRequirementText = item.lockView.AddLabel(LocIDs.Battle_LevelRequirement, TextStyle.Caption);
            item.levelRequirementText.Area.Fill(4, 4, 4, 76);
            item.labels = parent.AddArea("Labels").Object;
            RectTransform.Of(item.labels).Place(Vector2.Zero, new(0, 96), new(540, 60));
            item.nameLabel = item.labels.AddLabel(0, TextStyle.Title with { Size = 44 }, TextAlignment.Right);
            item.nameLabel.Area.Fill(0, 0, 278, 0);
            item.disciplineLabel = item.labels.AddLabel(0, TextStyle.Caption, TextAlignment.Left);
            item.disciplineLabel.Area.Fill(278, 0, 0, 6);
        });
    }

    public void OnClick_SelectMaster()
    {
        AnalyticsService.LogButtonPressed("SelectMaster_" + masterId);
        parentMenu.SetAiMaster(masterId);
    }

    public void InitButton(UI_MainMenu_AiMastersMenu menu)
    {
        parentMenu = menu;
        if (masterId < 0)
        {
            Object.SetActive(false);
            return;
        }
        var masters = AIMastersService.instance;
        nameLabel.Set(new LocID(masters.GetLocalNameID(masterId)));
        disciplineLabel.Set(new LocID(masters.GetDisciplineLocalId(masterId)),
            masters.IsDojoMaster(masterId) ? [" "] : null);
        levelRequirementText.SetSubstituteStrings([$"{masters.GetLevelRequirementForMaster(masterId)}"]);
        var picture = content.AddCharacter(CharacterPictures.GetMasterPictureName(masterId));
        picture.Area.Fill(12, 8, 12, 4);
        picture.Object.SiblingIndex = 0;
    }

    public void RefreshButton()
    {
        var masters = AIMastersService.instance;
        var isAvailable = masterId < 0 || masters.IsMasterAvailable(masterId);
        button.IsInteractable = isAvailable;
        button.IsSelected = masters.SelectedMaster == masterId;
        lockView.SetActive(!isAvailable);
        labels.SetActive(button.IsSelected);
    }
}
