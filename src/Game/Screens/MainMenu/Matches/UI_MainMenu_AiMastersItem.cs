/*
 * Shows one master as a button with a picture, a lock and a pair of labels. AddTo builds the
 * parts, InitButton must follow to link the menu and load the master's texts and picture, and
 * RefreshButton then shows availability and selection. A click passes the id to the menu, which
 * stores the choice and refreshes its items.
 */
using Korvu.Analytics;
using Korvu.Engine.Text;
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The button for one master (a computer opponent).</summary>
public sealed class UI_MainMenu_AiMastersItem : Component
{
    /// <summary>Negative for a random opponent, whose button is hidden.</summary>
    int masterId;

    Button button = null!;
    UI_MainMenu_AiMastersMenu parentMenu = null!;
    SceneObject lockView = null!, labels = null!, content = null!;
    UILocLabelTextMesh nameLabel = null!, disciplineLabel = null!, levelRequirementText = null!;

    internal static UI_MainMenu_AiMastersItem AddTo(SceneObject parent, int masterId)
    {
        var button = parent.AddCustomButton(Tone.Blue, onClick: null, out var content, cornerRadius: 64);
        return button.Object.Add<UI_MainMenu_AiMastersItem>(item =>
        {
            (item.masterId, item.button) = (masterId, button);
            // The handler uses parentMenu, which stays null until InitButton runs, so no click may
            // come before that.
            button.OnClick += item.OnClick_SelectMaster;
            item.content = content;
            item.lockView = content.AddArea("Lock").Object;
            RectTransform.Of(item.lockView).Fill();
            item.lockView.AddIcon("padlock").Area.Fill(left: 38, bottom: 44, right: 38, top: 20);
            item.levelRequirementText = item.lockView.AddLabel(LocIDs.Battle_LevelRequirement, TextStyle.Caption);
            item.levelRequirementText.Area.Fill(left: 4, bottom: 4, right: 4, top: 76);
            // The labels belong to the parent, not to the button, so the labels of all items share
            // one place. RefreshButton shows them only for the selected master, which keeps them
            // from overlapping.
            item.labels = parent.AddArea("Labels").Object;
            RectTransform.Of(item.labels).Place(Vector2.Zero, new(0, 96), new(540, 60));
            item.nameLabel = item.labels.AddLabel(textId: 0, TextStyle.Title with { Size = 44 }, TextAlignment.Right);
            // In the width of 540 the name ends at 262 and the discipline starts at 278, which
            // leaves a gap of 16 between them.
            item.nameLabel.Area.Fill(right: 278);
            item.disciplineLabel = item.labels.AddLabel(textId: 0, TextStyle.Caption, TextAlignment.Left);
            item.disciplineLabel.Area.Fill(left: 278, top: 6);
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
        // Returns before the service is asked for names, levels or pictures with a negative id.
        if (masterId < 0)
        {
            Object.SetActive(false);
            return;
        }
        var masters = AIMastersService.instance;
        nameLabel.Set(new LocID(masters.GetLocalNameID(masterId)));
        disciplineLabel.Set(new LocID(masters.GetDisciplineLocalId(masterId)),
            _substrings: masters.IsDojoMaster(masterId) ? [" "] : null);
        levelRequirementText.SetSubstituteStrings([$"{masters.GetLevelRequirementForMaster(masterId)}"]);
        // Each call adds another picture, so InitButton should run once per item.
        var picture = content.AddCutoutPicture(CharacterPictures.GetMasterPictureName(masterId));
        picture.Area.Fill(left: 12, bottom: 8, right: 12, top: 4);
        // The picture is added last but has to come first among its siblings, so that the lock
        // view lies over it.
        picture.Object.SiblingIndex = 0;
    }

    public void RefreshButton()
    {
        var masters = AIMastersService.instance;
        // A random opponent counts as available without asking the service.
        var isAvailable = masterId < 0 || masters.IsMasterAvailable(masterId);
        button.IsInteractable = isAvailable;
        button.IsSelected = masters.SelectedMaster == masterId;
        lockView.SetActive(!isAvailable);
        labels.SetActive(button.IsSelected);
    }
}
