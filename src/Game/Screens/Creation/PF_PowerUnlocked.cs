/*
 * Draws a panel for one power with its icon, cost, name, description and the creature's traits
 * that grant it. AddTo builds the panel with a fixed pool of trait displays; Setup fills the
 * texts, switches on the displays it needs and lets FitTraitsIntoRow share out the row by text
 * length. Update repeats the fit after a change of language, because the names then have other
 * lengths.
 */
using Korvu.Engine.Text;
using Korvu.Game.Screens.Collection;

namespace Korvu.Game.Screens.Creation;

/// <summary>Shows a power of a Korvu and the traits that grant the power.</summary>
public sealed class PF_PowerUnlocked : Component
{
    const int MaxTraits = 3;

    const float TraitScale = 0.72f;

    /// <summary>
    /// The icon's width is counted in letters so that it can be added to the length of the text.
    /// </summary>
    const int IconWidthInLetters = 6;

    /// <summary>
    /// A fraction of the row's width. Without this maximum, a few short traits would be stretched over the whole row.
    /// </summary>
    const float MaxLetterWidth = 1 / 40f;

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
            var iconDisc = paper.Object.AddDisc(Tone.Plum);
            iconDisc.Area.PlaceTopLeft(20, 22, 112, 112);
            panel.icon = iconDisc.Object.AddIcon("paw-print");
            panel.icon.Area.Fill(18, 18, 18, 18);
            var costDisc = paper.Object.AddDisc(Tone.Blue);
            costDisc.Area.PlaceTopLeft(92, 94, 58, 58);
            panel.manaCost = costDisc.Object.AddText("", TextStyle.Caption);
            panel.nameText =
                paper.Object.AddLabel(textId: 0, TextStyle.PaperTitle with { Size = 42 }, TextAlignment.Left);
            panel.nameText.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 170,
                bottom: -64, right: 24, top: 12);
            panel.descriptionText = paper.Object.AddLabel(
                textId: 0, TextStyle.Body with { Size = 30 }, TextAlignment.TopLeft);
            panel.descriptionText.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 170,
                bottom: -176, right: 24, top: 64);
            var traitRow = paper.Object.AddArea("Traits");
            traitRow.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 20, bottom: -244, right: 10, top: 176);
            for (var i = 0; i < MaxTraits; i++)
            {
                var display = PF_TraitDisplay.AddTo(traitRow.Object, TraitScale);
                // With the pivot at the top left, the scale shrinks a display towards that corner,
                // which the anchors in FitTraitsIntoRow rely on.
                display.Area.Pivot = new(0, 1);
                panel.traitDisplays.Add(display);
            }
        });
    }

    public void Setup(Korvu_PowerTrait? traitData, FullKorvuItem korvuItem)
    {
        // Without a trait or a power with its id, the panel keeps its earlier content. A candidate
        // without localData can't match, which is why the code below may use localData without a
        // check.
        if (traitData is null || AbilityService.instance.allOwnedKorvuPowers.allKorvuPowers.Find(
            candidate => candidate.localData?.id == traitData.id) is not { } power)
            return;
        foreach (var display in traitDisplays)
            display.Object.SetActive(false);
        icon.Sprite = WidgetSprites.Icon(power.localData!.iconName);
        nameText.SetTextDirectly(() => KorvuStringGenerator.GetPowerName(traitData.id), _hasMarkup: true);
        descriptionText.SetTextDirectly(() => KorvuStringGenerator.GetPowerDesc(traitData.id), _hasMarkup: true);
        manaCost.SetTextDirectly($"{power.playfabData.korvuPowerCost}");
        var traitCardSets = traitData.traits.Where(korvuItem.playfabData.kavomariAttributes.Contains)
            .Select(id => KorvuService.instance.cardSets.allCardSets.Find(set => set.currentId == id))
            .OfType<CardSet>();
        // Zip stops at the shorter sequence, so a fourth trait is left out and spare displays stay
        // hidden.
        foreach (var (display, cardSet) in traitDisplays.Zip(traitCardSets))
        {
            display.Setup(cardSet);
            display.HideGem();
            display.Object.SetActive(true);
        }
        FitTraitsIntoRow();
    }

    protected override void Update()
    {
        if (fittedLanguage != LocManager.CurrentLanguage)
            FitTraitsIntoRow();
    }

    void FitTraitsIntoRow()
    {
        fittedLanguage = LocManager.CurrentLanguage;
        // Tests the display's own flag, because PF_PowersUnlocked sets up a row while the row
        // itself is still inactive.
        var visibleDisplays = traitDisplays.FindAll(static display => display.Object.IsActiveSelf);
        // Lines of 8, 12 and 5 letters count as 14, 16 and 11, so a letter gets 1 / 41 of the row.
        // A single trait of 14 would get 1 / 14 and is held to 1 / 40, so it fills 0.35 of the
        // row. With no displays the division gives infinity, the maximum wins and the loop doesn't
        // run.
        var letterWidth = MathF.Min(MaxLetterWidth, 1f / visibleDisplays.Sum(GetWidthInLetters));
        var left = 0f;
        foreach (var display in visibleDisplays)
        {
            // A width of 0.35 becomes an anchor span of 0.35 / 0.72, about 0.49, and the height
            // becomes about 1.39 rows; the scale brings both back.
            var width = GetWidthInLetters(display) * letterWidth;
            // TraitScale shrinks each display, so the area of the display is made larger to compensate.
            display.Area.SetAnchorsAndMargins(
                new(left, 1 - 1 / TraitScale), new(left + width / TraitScale, 1), right: 6);
            left += width;
        }

        // A name can take two lines. A line with more than ten letters is shrunk or hyphenated to fit.
        static int GetWidthInLetters(PF_TraitDisplay display) =>
            IconWidthInLetters + Math.Min(display.LongestLineLength, 10);
    }
}
