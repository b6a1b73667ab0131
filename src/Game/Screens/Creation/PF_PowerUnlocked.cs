using Korvu.Engine.Text;
using Korvu.Game.Screens.Collection;

namespace Korvu.Game.Screens.Creation;

/// <summary>One power of a creature, and which of its traits grant it.</summary>
public sealed class PF_PowerUnlocked : Component
{
    /// <summary>More traits than that never grant the same power to one creature.</summary>
    const int Traits = 3;

    const float TraitScale = 0.78f;

    /// <summary>In letters, what the sign of a trait takes beside its name.</summary>
    const int SignWidth = 6;

    /// <summary>A single trait needs no whole row.</summary>
    const int LeastLetters = 40;

    readonly List<PF_TraitDisplay> traitDisplays = [];
    Image icon = null!;
    UILocLabelTextMesh nameText = null!, descriptionText = null!, manaCost = null!;
    LocLanguages sharedIn;

    internal static PF_PowerUnlocked AddTo(SceneObject parent)
    {
        var paper = parent.AddPaper();
        (paper.RaycastTarget, paper.Area.SizeDelta) = (false, new(700, 252));
        return paper.Object.Add<PF_PowerUnlocked>(row =>
        {
            var disc = paper.Object.AddDisc(Tone.Plum);
            disc.Area.Place(20, 22, 112, 112);
            row.icon = disc.Object.AddIcon("paw-print");
            row.icon.Area.Fill(18, 18, 18, 18);
            var cost = paper.Object.AddDisc(Tone.Blue);
            cost.Area.Place(92, 94, 58, 58);
            row.manaCost = cost.Object.AddText("", TypeStyle.Caption);
            row.nameText = paper.Object.AddLabel(0, TypeStyle.Heading with { Size = 42 }, TextAlignment.Left);
            row.nameText.Area.Between(new(0, 1), Vector2.One, 170, -64, 24, 12);
            row.descriptionText = paper.Object.AddLabel(0, TypeStyle.Body with { Size = 30 }, TextAlignment.TopLeft);
            row.descriptionText.Area.Between(new(0, 1), Vector2.One, 170, -176, 24, 64);
            var traits = paper.Object.AddArea("Traits");
            traits.Between(new(0, 1), Vector2.One, 20, -250, 10, 182);
            for (var i = 0; i < Traits; i++)
            {
                var trait = PF_TraitDisplay.AddTo(traits.Object);
                (trait.Object.LocalScale, trait.Area.Pivot) = (new(TraitScale), new(0, 1));
                row.traitDisplays.Add(trait);
            }
        });
    }

    /// <summary>Leaves the row as it is for a power that nobody knows.</summary>
    public void Setup(Korvu_PowerTrait? traitData, FullKorvuItem korvuItem)
    {
        if (traitData is null || AbilityService.instance.allOwnedKorvuPowers.allKorvuPowers.Find(power => power.localData?.id == traitData.id) is not { } power)
            return;
        foreach (var display in traitDisplays)
            display.Object.SetActive(false);
        icon.Sprite = Painted.Icon(power.localData!.iconName);
        nameText.SetTextDirectly(() => KorvuStringGenerator.GetPowerName(traitData.id), _hasMarkup: true);
        descriptionText.SetTextDirectly(() => KorvuStringGenerator.GetPowerDesc(traitData.id), _hasMarkup: true);
        manaCost.SetTextDirectly($"{power.playfabData.korvuPowerCost}");
        var granting = traitData.traits.Where(korvuItem.playfabData.kavomariAttributes.Contains)
            .Select(id => KorvuService.instance.cardSets.allCardSets.Find(set => set.currentId == id)).OfType<CardSet>().ToList();
        foreach (var (display, set) in traitDisplays.Zip(granting))
        {
            display.Setup(set.name, set.type);
            // How rare it is, its own page tells. Here its name needs the room.
            display.HideGem();
            display.Object.SetActive(true);
        }
        ShareRow();
    }

    protected override void Update()
    {
        if (sharedIn != LocManager.CurrentLanguage)
            ShareRow();
    }

    /// <summary>Each trait gets as much of the row as its name is long.</summary>
    void ShareRow()
    {
        sharedIn = LocManager.CurrentLanguage;
        var shown = traitDisplays.FindAll(static display => display.Object.IsActiveSelf);
        var letters = (float)Math.Max(LeastLetters, shown.Sum(Needs));
        var left = 0f;
        foreach (var display in shown)
        {
            var right = left + Needs(display) / letters;
            // The anchors lie apart by what the scale takes away again.
            display.Area.Between(new(left, 0), new(left + (right - left) / TraitScale, 1), right: 14);
            left = right;
        }

        static int Needs(PF_TraitDisplay display) => SignWidth + display.LongestWord;
    }
}
