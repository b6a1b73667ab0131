using Korvu.Engine.Text;
using Korvu.Game.Screens.Collection;

namespace Korvu.Game.Screens.Creation;

/// <summary>A power of a creature, with the traits that grant it.</summary>
public sealed class PF_PowerUnlocked : Component
{
    /// <summary>At most three of a creature's traits grant the same power.</summary>
    const int MaxTraits = 3;

    const float TraitScale = 0.72f;

    const int IconWidthInLetters = 6;

    /// <summary>The row has room for at least this many letters, so that a single trait does not fill it.</summary>
    const int MinLettersInRow = 40;

    readonly List<PF_TraitDisplay> traitDisplays = [];
    Image icon = null!;
    UILocLabelTextMesh nameText = null!, descriptionText = null!, manaCost = null!;
    LocLanguages fittedLanguage;

    internal static PF_PowerUnlocked AddTo(SceneObject parent)
    {
        var paper = parent.AddPaper();
        (paper.IsRaycastTarget, paper.Area.SizeDelta) = (false, new(700, 252));
        return paper.Object.Add<PF_PowerUnlocked>(panel =>
        {
            var disc = paper.Object.AddDisc(Tone.Plum);
            disc.Area.PlaceTopLeft(20, 22, 112, 112);
            panel.icon = disc.Object.AddIcon("paw-print");
            panel.icon.Area.Fill(18, 18, 18, 18);
            var cost = paper.Object.AddDisc(Tone.Blue);
            cost.Area.PlaceTopLeft(92, 94, 58, 58);
            panel.manaCost = cost.Object.AddText("", TextStyle.Caption);
            panel.nameText = paper.Object.AddLabel(0, TextStyle.Heading with { Size = 42 }, TextAlignment.Left);
            panel.nameText.Area.FillPart(new(0, 1), Vector2.One, 170, -64, 24, 12);
            panel.descriptionText = paper.Object.AddLabel(0, TextStyle.Body with { Size = 30 }, TextAlignment.TopLeft);
            panel.descriptionText.Area.FillPart(new(0, 1), Vector2.One, 170, -176, 24, 64);
            var traits = paper.Object.AddArea("Traits");
            traits.FillPart(new(0, 1), Vector2.One, 20, -244, 10, 176);
            for (var i = 0; i < MaxTraits; i++)
            {
                var trait = PF_TraitDisplay.AddTo(traits.Object, TraitScale);
                trait.Area.Pivot = new(0, 1);
                panel.traitDisplays.Add(trait);
            }
        });
    }

    /// <summary>Does nothing if the power is unknown.</summary>
    public void Setup(Korvu_PowerTrait? traitData, FullKorvuItem korvuItem)
    {
        if (traitData is null || AbilityService.instance.allOwnedKorvuPowers.allKorvuPowers.Find(
            candidate => candidate.localData?.id == traitData.id) is not { } power)
            return;
        foreach (var display in traitDisplays)
            display.Object.SetActive(false);
        icon.Sprite = WidgetSprites.Icon(power.localData!.iconName);
        nameText.SetTextDirectly(() => KorvuStringGenerator.GetPowerName(traitData.id), _hasMarkup: true);
        descriptionText.SetTextDirectly(() => KorvuStringGenerator.GetPowerDesc(traitData.id), _hasMarkup: true);
        manaCost.SetTextDirectly($"{power.playfabData.korvuPowerCost}");
        var grantingTraits = traitData.traits.Where(korvuItem.playfabData.kavomariAttributes.Contains)
            .Select(id => KorvuService.instance.cardSets.allCardSets.Find(set => set.currentId == id))
            .OfType<CardSet>().ToList();
        foreach (var (display, trait) in traitDisplays.Zip(grantingTraits))
        {
            display.Setup(trait.name, trait.type);
            display.HideGem();
            display.Object.SetActive(true);
        }
        FitTraits();
    }

    protected override void Update()
    {
        if (fittedLanguage != LocManager.CurrentLanguage)
            FitTraits();
    }

    /// <summary>Divides the row among the traits according to the lengths of their names.</summary>
    void FitTraits()
    {
        fittedLanguage = LocManager.CurrentLanguage;
        var visibleTraits = traitDisplays.FindAll(static display => display.Object.IsActiveSelf);
        var lettersInRow = (float)Math.Max(MinLettersInRow, visibleTraits.Sum(GetWidthInLetters));
        var left = 0f;
        foreach (var display in visibleTraits)
        {
            var share = GetWidthInLetters(display) / lettersInRow;
            // The traits are scaled down, so their areas have to be larger.
            display.Area.FillPart(new(left, 1 - 1 / TraitScale), new(left + share / TraitScale, 1), right: 6);
            left += share;
        }

        // At most ten letters count, because longer words are hyphenated.
        static int GetWidthInLetters(PF_TraitDisplay display) =>
            IconWidthInLetters + Math.Min(display.LongestLineLength, 10);
    }
}
