/*
 * Builds a button for one discipline and keeps it locked while the given level is below the
 * discipline's requirement. AddTo creates the widgets once and wires the click; SetupUI then binds
 * a discipline and a level, and may run again to bind others. SetupUI has to come before a press
 * or a read of IsUnlocked, since korvuDiscipline is null until then. A press hands the
 * discipline's id to the owner's callback but doesn't mark the button, so the owner calls
 * EnableSelection and DisableSelection.
 */
using Korvu.Audio;
using Korvu.Engine.Effects;
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;
using Quorvell.Events;

namespace Korvu.Game.Screens.Creation;

/// <summary>A button that selects a discipline.</summary>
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

    internal static KorvCreation_DisciplineUI AddTo(SceneObject parent, Action<int> onSelected)
    {
        var button = parent.AddCustomButton(Tone.Plum, onClick: null, out var content);
        return button.Object.Add<KorvCreation_DisciplineUI>(item =>
        {
            (item.selection, item.button, item.buttonContent) = (onSelected, button, content);
            // Attached here rather than passed to AddCustomButton, because the component that
            // handles the press is created on the finished button.
            button.OnClick += item.ButtonPress;
            item.buttonNameText = content.AddLabel(textId: 0, TextStyle.Caption with { Size = 36 });
            item.buttonNameText.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 12,
                bottom: 8, right: 12, top: -58);
            item.levelReqUI = content.AddPlate(Tone.Stone).Object;
            RectTransform.Of(item.levelReqUI).Place(new(0.5f, 1), new(0, -6), new(210, 52),
                pivot: new(0.5f));
            item.levelReqUI.AddIcon("padlock").Area.Place(new(0, 0.5f), new(12, 0), new(34, 34),
                pivot: new(0, 0.5f));
            item.levelReqText =
                item.levelReqUI.AddLabel(LocIDs.Battle_LevelRequirement, TextStyle.Caption with { Size = 30 });
            item.levelReqText.Area.Fill(left: 50, bottom: 2, right: 14, top: 2);
            item.selectEffect = button.Object.AddArea("Effect").Object;
            item.selectEffect.SetActive(false);
            item.selectEffect.Add<ParticleSystem>(static stars =>
            {
                (stars.Bursts, stars.Lifetime, stars.Speed, stars.Drag) =
                    ([new(Time: 0, Count: 14)], (0.4f, 0.9f), (180, 460), 2.5f);
                (stars.Size, stars.Spin, stars.Pictures, stars.EmissionShape) =
                    ((14, 36), (-120, 120), [ParticlePictures.Star], EmissionShapes.Fan(degrees: 360, radius: 80));
            });
        });
    }

    public void SetupUI(Korvu_Discipline discipline, int level)
    {
        (korvuDiscipline, disciplineID, currentLevel) = (discipline, discipline.id, level);
        // The discipline's id also serves as the key of its card set, both for the look and for
        // the name below.
        var look = GameTables.Shipped.CardSetLooks[disciplineID];
        // Removes the emblem of an earlier call, so that repeated setups don't stack emblems. The
        // first call finds none.
        buttonContent.Find("Emblem")?.DestroyNow();
        buttonContent.AddCustomPainting((canvas, area) =>
            Emblems.PaintBadge(canvas, new(area.MidX, area.MidY), area.Width / 2 - 6, look.Icon,
                Skia.Hex(look.FrameColor), isGold: true), overhang: 8, name: "Emblem")
            .Area.Place(new(0.5f, 1), new(0, -74), new(116, 116), pivot: new(0.5f));
        // The new emblem was added after the plate, so the plate moves back to the last place
        // among its siblings to stay in front.
        levelReqUI.SiblingIndex = levelReqUI.Parent!.Children.Count - 1;
        buttonNameText.SetTextDirectly(() => KorvuStringGenerator.GetCardSetName(disciplineID));
        levelReqText.SetSubstituteStrings([$"{discipline.levelRequirement}"]);
        levelReqUI.SetActive(!IsUnlocked);
        button.IsInteractable = IsUnlocked;
    }

    public void ButtonPress()
    {
        // Code can call this public method without a click, so IsInteractable alone wouldn't keep
        // a locked discipline from the callback.
        if (!IsUnlocked)
            return;
        selection(disciplineID);
        EventManager.Fire(this, new Au_In());
    }

    public void EnableSelection()
    {
        button.IsSelected = true;
        // Switching the effect off first restarts the burst; activating an object that is still
        // active from the previous selection would change nothing.
        selectEffect.SetActive(false);
        selectEffect.SetActive(true);
    }

    public void DisableSelection() => button.IsSelected = false;
}
