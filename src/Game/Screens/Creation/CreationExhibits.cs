/*
 * Brings the creation screen into chosen states for the showroom, without a server. Open puts a
 * sample Korvu into the inventory, shows the panel and runs frames until the model exists. Most
 * exhibits start from there and either tap through the reveal or move straight to a later page,
 * and some build on another exhibit, as Powers does on Traits. PowersWithThreeTraits needs no
 * panel and lays its paper slips directly on the screen.
 */
using Korvu.Game.Developer.Showroom;

namespace Korvu.Game.Screens.Creation;

static class CreationExhibits
{
    const int SampleKorvuId = 3;

    [Exhibit("creation")]
    static void Play(ExhibitWithoutServer room)
    {
        var page = Open(room);
        // The taps run as a routine of the page, so they are seen live while the room goes on
        // running. TapAndWait instead runs the frames itself and returns when the time is over.
        page.StartRoutine(TapRepeatedly());

        IEnumerator TapRepeatedly()
        {
            for (var i = 0; i < 6; i++)
            {
                // A reveal can take up to 1.6 seconds, so taps 0.8 seconds apart may also show how
                // reveals queue up.
                yield return Wait.Seconds(0.8f);
                page.UI_ButtonDown();
                page.UI_ButtonUp();
            }
        }
    }

    [Exhibit("creation-start")]
    static void Start(ExhibitWithoutServer room) => Open(room);

    [Exhibit("creation-reveal")]
    static void Reveal(ExhibitWithoutServer room) => TapAndWait(room, Open(room), tapCount: 4);

    [Exhibit("creation-revealed")]
    static void FullyRevealed(ExhibitWithoutServer room) => TapAndWait(room, Open(room), tapCount: 6);

    [Exhibit("creation-traits")]
    static void Traits(ExhibitWithoutServer room)
    {
        var page = Open(room);
        TapAndWait(room, page, tapCount: 6);
        page.PopulateAndShowTraitDisplay();
    }

    [Exhibit("creation-powers")]
    static void Powers(ExhibitWithoutServer room)
    {
        Traits(room);
        // Traits has already opened this panel, so GetPanel is used here only to reach its page.
        room.Panels.GetPanel<PNL_KavomariCreation>().korvuAppreance!.UI_MoveToPowersPage();
    }

    [Exhibit("creation-power-slips")]
    static void PowersWithThreeTraits(ExhibitWithoutServer room)
    {
        const int ColumnCount = 3, RowCount = 4;
        var korvuService = KorvuService.instance;
        foreach (var (i, power) in korvuService.powerTraits.allTraits.Where(static power => power.traits.Count == 3)
            .Take(ColumnCount * RowCount).Index())
        {
            var paperSlip = PF_PowerUnlocked.AddTo(room.Screen);
            // Fills the rows from left to right. Slip 4 gets column 1 and row 1, and so lies at
            // 652, 284. The slips are 20 apart sideways and 12 apart vertically.
            paperSlip.Get<RectTransform>()!.PlaceTopLeft(
                20 + i % ColumnCount * 632, 20 + i / ColumnCount * 264, 612, 252);
            // The Korvu made for the slip has just the traits of the power, while its looks come
            // from the sample.
            paperSlip.Setup(power,
                new(new() { kavomariAttributes = power.traits }, korvuService.allKorvuAppearanceData[SampleKorvuId]));
        }
    }

    [Exhibit("creation-discipline")]
    static void Discipline(ExhibitWithoutServer room) => Open(room).UI_MoveToDisciplineSelectionPage();

    [Exhibit("creation-cards")]
    static void Cards(ExhibitWithoutServer room)
    {
        Discipline(room);
        room.Panels.GetPanel<PNL_KavomariCreation>().korvuAppreance!.DisciplineSelection.UI_OpenCardDisplay();
    }

    /// <summary>
    /// Presses and releases without a frame in between, so each pair counts as a tap and the long
    /// press is stopped at once. All taps are queued first, then 16 frames of 0.1 seconds run for
    /// each: four taps take 64 frames, or 6.4 seconds.
    /// </summary>
    static void TapAndWait(ExhibitWithoutServer room, KorvCreation_Appearance page, int tapCount)
    {
        for (var i = 0; i < tapCount; i++)
        {
            page.UI_ButtonDown();
            page.UI_ButtonUp();
        }
        // Each tap reveals a trait, which takes up to 1.6 seconds.
        for (var i = 0; i < tapCount * 16; i++)
            room.World.RunFrame(realSeconds: 0.1f);
    }

    static KorvCreation_Appearance Open(ExhibitWithoutServer room)
    {
        var korvuService = KorvuService.instance;
        var appearance = korvuService.allKorvuAppearanceData[SampleKorvuId];
        // The inventory has to hold the sample before Setup is called with its id. Its attributes
        // are card set ids, one for each category, found through the trait names of the sample's
        // appearance.
        korvuService.korvuInventoryItems.OrganizeData([new(new()
        {
            kavomariID = SampleKorvuId, diciplineID = (int)DisciplineEnum.Raderidaz, korvuName = "Domino",
            kavomariAttributes = [.. AttributeTraits.attributes.Select(
                category => korvuService.GetCardSetIDFromTrait(appearance.GetUniqueTraitName(category)))],
        }, appearance)]);
        var panel = room.Panels.GetPanel<PNL_KavomariCreation>();
        panel.Setup(_callback: null, SampleKorvuId, _discipline: -1);
        room.Panels.Show(Hub_UIPanelIds.KavomariCreation);
        var page = panel.korvuAppreance!;
        // Other threads build the model of the Korvu.
        for (var i = 0; i < 2000 && !page.HasKorvu; i++)
        {
            // The frame lets the page pick up finished work, and the sleep gives the other threads
            // real time to do it. After 2000 rounds, at least 20 seconds, the page is returned
            // even without a Korvu.
            room.World.RunFrame(realSeconds: 0.02f);
            Thread.Sleep(10);
        }
        return page;
    }
}
