using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Creation;

/// <summary>Exhibits of the screen on which players create a creature, one for each step.</summary>
static class CreationExhibits
{
    const int SampleCreatureId = 3;

    /// <summary>Reveals the creature's traits with a tap every 0.8 seconds.</summary>
    [Exhibit("creation")]
    static void Play(ExhibitRoom room)
    {
        var page = Open(room);
        page.StartRoutine(TapRepeatedly());

        IEnumerator TapRepeatedly()
        {
            for (var i = 0; i < 6; i++)
            {
                yield return Wait.Seconds(0.8f);
                page.UI_ButtonDown();
                page.UI_ButtonUp();
            }
        }
    }

    [Exhibit("creation-start")]
    static void Start(ExhibitRoom room) => Open(room);

    [Exhibit("creation-reveal")]
    static void Reveal(ExhibitRoom room) => TapAndWait(room, Open(room), 4);

    [Exhibit("creation-revealed")]
    static void Revealed(ExhibitRoom room) => TapAndWait(room, Open(room), 6);

    [Exhibit("creation-traits")]
    static void Traits(ExhibitRoom room)
    {
        var page = Open(room);
        TapAndWait(room, page, 6);
        page.PopulateAndShowTraitDisplay();
    }

    [Exhibit("creation-powers")]
    static void Powers(ExhibitRoom room)
    {
        Traits(room);
        room.Panels.GetPanel<PNL_KavomariCreation>().korvuAppreance!.UI_MoveToPowersPage();
    }

    /// <summary>The labels of powers that three traits grant. They need the most room.</summary>
    [Exhibit("creation-power-slips")]
    static void PowerLabels(ExhibitRoom room)
    {
        const int Columns = 3, Rows = 4;
        var korvus = KorvuService.instance;
        foreach (var (i, power) in korvus.powerTraits.allTraits.Where(static power => power.traits.Count == 3)
            .Take(Columns * Rows).Index())
        {
            var label = PF_PowerUnlocked.AddTo(room.Screen);
            label.Get<RectTransform>()!.PlaceTopLeft(20 + i % Columns * 632, 20 + i / Columns * 264, 612, 252);
            label.Setup(power,
                new(new() { kavomariAttributes = power.traits }, korvus.allKorvuAppearanceData[SampleCreatureId]));
        }
    }

    [Exhibit("creation-discipline")]
    static void Discipline(ExhibitRoom room) => Open(room).UI_MoveToDisciplineSelectionPage();

    [Exhibit("creation-cards")]
    static void Cards(ExhibitRoom room)
    {
        Discipline(room);
        room.Panels.GetPanel<PNL_KavomariCreation>().korvuAppreance!.DisciplineSelection.UI_OpenCardDisplay();
    }

    static void TapAndWait(ExhibitRoom room, KorvCreation_Appearance page, int tapCount)
    {
        for (var i = 0; i < tapCount; i++)
        {
            page.UI_ButtonDown();
            page.UI_ButtonUp();
        }
        for (var i = 0; i < tapCount * 16; i++)
            room.World.RunFrame(0.1f);
    }

    static KorvCreation_Appearance Open(ExhibitRoom room)
    {
        var korvus = KorvuService.instance;
        var look = korvus.allKorvuAppearanceData[SampleCreatureId];
        korvus.korvuInventoryItems.OrganizeData([new(new()
        {
            kavomariID = SampleCreatureId, diciplineID = (int)DisciplineEnum.Raderidaz, korvuName = "Domino",
            kavomariAttributes = [.. AttributeTraits.attributes.Select(
                category => korvus.GetCardSetIDFromTrait(look.GetUniqueTraitName(category)))],
        }, look)]);
        var panel = room.Panels.GetPanel<PNL_KavomariCreation>();
        panel.Setup(null, SampleCreatureId, -1);
        room.Panels.Show(Hub_UIPanelIds.KavomariCreation);
        var page = panel.korvuAppreance!;
        // Waits for the model, which other threads build.
        for (var i = 0; i < 2000 && !page.HasCreature; i++)
        {
            room.World.RunFrame(0.02f);
            Thread.Sleep(10);
        }
        return page;
    }
}
