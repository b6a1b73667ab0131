using Korvu.Audio;
using Korvu.Engine.Effects;
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

/// <summary>A button for a discipline. It is locked until the player has reached the required level.</summary>
public sealed class KorvCreation_DisciplineUI : Component
{
    Action<int> selection = null!;
    Button button = null!;
    SceneObject buttonContent = null!, levelReqUI = null!, selectEffect = null!;
    UILocLabelTextMesh buttonNameText = null!, levelReqText = null!;
    int currentLevel;

    public int disciplineID { get; private set; }

    public Korvu_Discipline korvuDiscipline { get; private set; } = null!;

    internal bool IsUnlocked => currentLevel >= korvuDiscipline.levelRequirement;

    internal static KorvCreation_DisciplineUI AddTo(SceneObject parent, Action<int> selection)
    {
        var button = parent.AddCustomButton(Tone.Plum, null, out var content);
        return button.Object.Add<KorvCreation_DisciplineUI>(item =>
        {
            (item.selection, item.button, item.buttonContent) = (selection, button, content);
            button.OnClick += item.ButtonPress;
            item.buttonNameText = content.AddLabel(0, TextStyle.Caption with { Size = 36 });
            item.buttonNameText.Area.FillPart(Vector2.Zero, new(1, 0), 12, 8, 12, -58);
            item.levelReqUI = content.AddPlate(Tone.Stone).Object;
            RectTransform.Of(item.levelReqUI).Place(new(0.5f, 1), new(0, -6), new(210, 52), new(0.5f));
            item.levelReqUI.AddIcon("padlock").Area.Place(new(0, 0.5f), new(12, 0), new(34, 34), new(0, 0.5f));
            item.levelReqText =
                item.levelReqUI.AddLabel(LocIDs.Battle_LevelRequirement, TextStyle.Caption with { Size = 30 });
            item.levelReqText.Area.Fill(50, 2, 14, 2);
            item.selectEffect = button.Object.AddArea("Effect").Object;
            item.selectEffect.SetActive(false);
            item.selectEffect.Add<ParticleSystem>(static stars =>
            {
                (stars.Bursts, stars.Lifetime, stars.Speed, stars.Drag) =
                    ([new(0, 14)], (0.4f, 0.9f), (180, 460), 2.5f);
                (stars.Size, stars.Spin, stars.Pictures, stars.Shape) =
                    ((14, 36), (-120, 120), [ParticlePictures.Star], ParticleShapes.Fan(360, 80));
            });
        });
    }

    public void SetupUI(Korvu_Discipline discipline, int level)
    {
        (korvuDiscipline, disciplineID, currentLevel) = (discipline, discipline.id, level);
        var look = GameTables.Shipped.CardSetLooks[disciplineID];
        buttonContent.Find("Emblem")?.DestroyNow();
        buttonContent.AddCustomPainting((canvas, area) =>
            Emblems.PaintBadge(canvas, new(area.MidX, area.MidY), area.Width / 2 - 6, look.Motif,
                Skia.Hex(look.FrameColor),
                isGold: true), 8, "Emblem")
            .Area.Place(new(0.5f, 1), new(0, -74), new(116, 116), new(0.5f));
        levelReqUI.SiblingIndex = levelReqUI.Parent!.Children.Count - 1;
        buttonNameText.SetTextDirectly(() => KorvuStringGenerator.GetCardSetName(disciplineID));
        levelReqText.SetSubstituteStrings([$"{discipline.levelRequirement}"]);
        levelReqUI.SetActive(!IsUnlocked);
        button.IsInteractable = IsUnlocked;
    }

    public void ButtonPress()
    {
        if (!IsUnlocked)
            return;
        selection(disciplineID);
        EventManager.Fire(this, new Au_In());
    }

    public void EnableSelection()
    {
        button.IsSelected = true;
        selectEffect.SetActive(false);
        selectEffect.SetActive(true);
    }

    public void DisableSelection() => button.IsSelected = false;
}
