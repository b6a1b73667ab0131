/*
 * Builds the showroom's Korvu displays. Methods that show models call ShowKorvuRow: its short form
 * picks looks from RequestedOrExampleLooks, and its long form sets the camera, then prepares,
 * places and dresses one model per look. It returns the controllers, so that Moods and
 * FightingStances can change the finished models. The two portrait methods put flat pictures on
 * room.Screen instead, four to a row. TraitsWithEffects passes its own looks and so ignores
 * requested ids.
 */
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Developer.Showroom;
using Korvu.Records.Content;

namespace Korvu.Game.Creatures;

static class KorvuExhibits
{
    /// <summary>
    /// The exhibits share these objects, so do not change them in place. PortraitsWithBackgrounds
    /// sets the background on a new object for this reason.
    /// </summary>
    static readonly Korvu_LocalData[] ExampleLooks =
    [
        CreateLook("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"),
        CreateLook("Snow", "Fierce", "Smirk", "ShinobiSuit", headwear: "", "Medal"),
        CreateLook("Ginger", "Puppy", "TongueOut", "Hoodie", "Beanie", accessory: ""),
        CreateLook("Midnight", "OddPair", "Pout", "KnightArmor", "Crown", "Bandana"),
        CreateLook("Golden", "Starry", "Growl", "Tuxedo", "FeatherCap", accessory: ""),
        CreateLook("Storm", "Cyber", "Fangs", "SamuraiArmor", headwear: "", accessory: ""),
        CreateLook("Patchwork", "Focused", "Buckteeth", "Bathrobe", headwear: "", "BellCollar"),
    ];

    /// <summary>
    /// Where keeps the order of the table, and an id that is not in it adds nothing, so the result
    /// can be empty. The examples are used only if no id was requested at all.
    /// </summary>
    static Korvu_LocalData[] RequestedOrExampleLooks =>
        Exhibits.RequestedIds.Length > 0
        ? [.. GameTables.Shipped.KorvuLooks.korvuLocalData.Where(static look =>
            Exhibits.RequestedIds.Contains(look.id))]
        : ExampleLooks;

    [Exhibit("creatures")]
    static void IdleAnimation(ExhibitWithoutServer room) => ShowKorvuRow(room, korvuCount: 4, KorvuAnimationType.Idle);

    [Exhibit("creature-traits")]
    static void TraitsWithEffects(ExhibitWithoutServer room) => ShowKorvuRow(room, KorvuAnimationType.Idle,
        CreateLook("Golden", "Bright", "Grin", "Gi", headwear: "", accessory: ""),
        CreateLook("Snow", "Ember", "Smirk", "Gi", headwear: "", accessory: ""),
        CreateLook("Lava", "Fierce", "DragonBreath", "Hoodie", headwear: "", accessory: ""),
        CreateLook("Midnight", "Starry", "Pout", "WizardRobe", headwear: "", "SpiritFlame"));

    [Exhibit("creature-moods")]
    static void Moods(ExhibitWithoutServer room)
    {
        // Seven uses up the example looks. With fewer requested looks, fewer moods are shown,
        // since Zip ends with the shorter sequence.
        var allKorvu = ShowKorvuRow(room, korvuCount: 7, KorvuAnimationType.Idle);
        foreach (var (korvu, mood) in allKorvu.Zip(Enum.GetValues<Mood>()))
            korvu.Object.GetInChildren<KorvuFace>()!.Mood = mood;
    }

    /// <summary>
    /// The row starts with None, which PlayAnimation ignores, so the trigger below is the first one
    /// that the animator gets.
    /// </summary>
    [Exhibit("creature-ready")]
    static void FightingStances(ExhibitWithoutServer room)
    {
        // With subState 0, every Korvu would bow first.
        foreach (var korvu in ShowKorvuRow(room, korvuCount: 4, KorvuAnimationType.None))
            korvu.korvuAnimationController.PlayAnimation(
                KorvuAnimationType.PreBattle, subState: 1, uniqueSubState: true);
    }

    /// <summary>
    /// HardHit is passed as the starting state, so the controller plays its variant 0 as soon as it
    /// is enabled.
    /// </summary>
    [Exhibit("creature-hits")]
    static void HitReactions(ExhibitWithoutServer room) =>
        ShowKorvuRow(room, korvuCount: 4, KorvuAnimationType.HardHit);

    [Exhibit("creature-victory")]
    static void Victory(ExhibitWithoutServer room) => ShowKorvuRow(room, korvuCount: 4, KorvuAnimationType.Victory);

    [Exhibit("creature-faces")]
    static void RoundPortraits(ExhibitWithoutServer room)
    {
        Korvu_LocalData[] looks =
        [
            .. RequestedOrExampleLooks,
            // Antlers are the tallest headwear, but even antlers must not stick out of the round frame.
            CreateLook("Golden", "Puppy", "Pout", "Gi", "AntlerCrown", accessory: ""),
        ];
        for (var i = 0; i < looks.Length; i++)
        {
            var portrait = UI.Widgets.KorvuPortrait.AddTo(room.Screen, size: 330);
            // Cells are 400 wide and portraits 330, which leaves gaps of 70. The seven examples
            // and the antlers fill two rows of four, centred at y = 200 and -200.
            RectTransform.Of(portrait.Object)
                .Place(new(0.5f), new((i % 4 - 1.5f) * 400, (0.5f - i / 4) * 400), new(330), pivot: new(0.5f));
            portrait.Show(looks[i]);
        }
    }

    [Exhibit("creature-portraits")]
    static void PortraitsWithBackgrounds(ExhibitWithoutServer room)
    {
        var disciplines = GameTables.Shipped.Disciplines.allDisciplines;
        // Each discipline must have a card set, whose name is read here.
        string[] backgroundNames =
            [KorvuAppearance.None,
                .. disciplines.Select(static discipline => CardService.instance.GetCardSet(discipline.id)!.name)];
        // The remainder starts again with the first background when there are more looks than
        // names. ToList renders the portraits here, once, and gives a list that can take the
        // placeholder.
        var portraits = RequestedOrExampleLooks.Select((look, i) => KorvuRenderer.Instance.GenerateKorvu(
            new(look) { background = backgroundNames[i % backgroundNames.Length] })).ToList();
        if (Exhibits.RequestedIds.Length == 0)
            portraits.Insert(0, KorvuRenderer.Instance.GetPlaceholderKorvu());
        // For i = 6, the column is 2 and the row 1, so the centre is at (220, -220). The callback
        // reads the loop's own i, so it has to run before i moves on.
        for (var i = 0; i < portraits.Count; i++)
            room.Screen.AddArea("Portrait")
                .Place(new(0.5f), new((i % 4 - 1.5f) * 440, (0.5f - i / 4) * 440), new(400), pivot: new(0.5f))
                .Object.Add<RawImage>(image => image.Texture = portraits[i]);
    }

    static List<KorvuController> ShowKorvuRow(ExhibitWithoutServer room, int korvuCount,
        KorvuAnimationType animation) =>
        ShowKorvuRow(room, animation, [.. RequestedOrExampleLooks.Take(korvuCount)]);

    static List<KorvuController> ShowKorvuRow(ExhibitWithoutServer room, KorvuAnimationType animation,
        params Korvu_LocalData[] looks)
    {
        // The distance grows by 2.1 per Korvu, but never falls below that for four, so one Korvu
        // alone is not shown closer up.
        var count = looks.Length;
        (room.Camera.FieldOfView, room.Camera.Object.LocalPosition) = (24, new(0, 1.3f, -2.1f * Math.Max(count, 4)));
        var allKorvu = new List<KorvuController>();
        for (var i = 0; i < count; i++)
        {
            // Building starts only after this wait. A failed task throws here, before the model is
            // created.
            TraitMeshes.PrepareFor(looks[i]).Wait();
            // For seven Korvu the factor is capped at 1, so they stand 1.7 apart from x = -5.1 to
            // 5.1. They face the camera, turned 16 degrees to one side.
            var korvu = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, startingState: animation)
                .Instantiate<KorvuController>();
            (korvu.Object.LocalPosition, korvu.Object.LocalAngles) =
                (new((i - (count - 1) / 2f) * 1.7f * MathF.Min(1, count / 5f), 0, 0), new(0, 180 - 16, 0));
            korvu.KorvuBuilderManager.BuildFullKorvu(looks[i], force: false);
            allKorvu.Add(korvu);
        }
        return allKorvu;
    }

    /// <summary>
    /// All six parameters are strings, so arguments in the wrong order still compile.
    /// </summary>
    static Korvu_LocalData CreateLook(string fur, string eyes, string mouth, string clothes, string headwear,
        string accessory) => new()
        { fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = headwear, accessory = accessory };
}
