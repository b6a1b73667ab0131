/*
 * Fills showroom rooms with creatures or their portraits. The row exhibits go through ShowRow,
 * which aims the room's camera, then builds and places one animated model per look. The two
 * portrait exhibits skip that path and lay out pictures on room.Screen in a grid of four columns.
 * Ids on the command line replace the example looks, but not the fixed looks of Effects or the
 * extra look with antlers in RoundPortraits.
 */
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Developer.Showroom;
using Korvu.Records.Content;

namespace Korvu.Game.Creatures;

static class CreatureExhibits
{
    /// <summary>
    /// Rows of four take the first four entries, so the order decides which looks they show. Moods
    /// takes all seven.
    /// </summary>
    static readonly Korvu_LocalData[] ExampleLooks =
    [
        CreateLook("Caramel", "Bright", "Grin", "Gi", "Headband", "Scarf"),
        CreateLook("Snow", "Fierce", "Smirk", "ShinobiSuit", "", "Medal"),
        CreateLook("Ginger", "Puppy", "TongueOut", "Hoodie", "Beanie", ""),
        CreateLook("Midnight", "OddPair", "Pout", "KnightArmor", "Crown", "Bandana"),
        CreateLook("Golden", "Starry", "Growl", "Tuxedo", "FeatherCap", ""),
        CreateLook("Storm", "Cyber", "Fangs", "SamuraiArmor", "", ""),
        CreateLook("Patchwork", "Focused", "Buckteeth", "Bathrobe", "", "BellCollar"),
    ];

    /// <summary>The looks whose ids are on the command line, or the examples.</summary>
    static Korvu_LocalData[] Looks =>
        Exhibits.Ids.Length > 0
        ? [.. GameTables.Shipped.KorvuLooks.korvuLocalData.Where(static look => Exhibits.Ids.Contains(look.id))]
        : ExampleLooks;

    /// <summary>
    /// Requested looks appear in the order of the table, not of the command line. Two ids give a
    /// row of two, because Take accepts a shorter list.
    /// </summary>
    [Exhibit("creatures")]
    static void Creatures(ExhibitRoom room) => ShowRow(room, 4, KorvuAnimationType.Idle);

    /// <summary>The effects of the rarest traits.</summary>
    [Exhibit("creature-traits")]
    static void Effects(ExhibitRoom room) => ShowRow(room, KorvuAnimationType.Idle,
        CreateLook("Golden", "Bright", "Grin", "Gi", "", ""), CreateLook("Snow", "Ember", "Smirk", "Gi", "", ""),
        CreateLook("Lava", "Fierce", "DragonBreath", "Hoodie", "", ""),
        CreateLook("Midnight", "Starry", "Pout", "WizardRobe", "", "SpiritFlame"));

    [Exhibit("creature-moods")]
    static void Moods(ExhibitRoom room)
    {
        // Zip stops at the shorter side, so a mood without a creature is not shown. Moods are set
        // after the row is built because KorvuFace turns them into None while the eyes have no
        // mesh.
        foreach (var (creature, mood) in ShowRow(room, 7, KorvuAnimationType.Idle).Zip(Enum.GetValues<Mood>()))
            creature.Object.GetInChildren<KorvuFace>()!.Mood = mood;
    }

    [Exhibit("creature-ready")]
    static void FightingStances(ExhibitRoom room)
    {
        // Starting in PreBattle would play variant 0 from OnEnable. None starts nothing there, so
        // variant 1 can be triggered here.
        foreach (var creature in ShowRow(room, 4, KorvuAnimationType.None))
            creature.korvuAnimationController.PlayAnimation(KorvuAnimationType.PreBattle, 1, uniqueSubState: true);
    }

    [Exhibit("creature-hits")]
    static void HitReactions(ExhibitRoom room) => ShowRow(room, 4, KorvuAnimationType.HardHit);

    [Exhibit("creature-victory")]
    static void Victory(ExhibitRoom room) => ShowRow(room, 4, KorvuAnimationType.Victory);

    [Exhibit("creature-faces")]
    static void RoundPortraits(ExhibitRoom room)
    {
        Korvu_LocalData[] looks = [.. Looks, CreateLook("Golden", "Puppy", "Pout", "Gi", "AntlerCrown", "")];
        for (var i = 0; i < looks.Length; i++)
        {
            var face = UI.Widgets.CreatureFace.AddTo(room.Screen, 330);
            // The integer division i / 4 is the row and i % 4 the column. For i = 5, the centre is
            // at (-0.5 * 400, -0.5 * 400) = (-200, -200).
            RectTransform.Of(face.Object)
                .Place(new(0.5f), new((i % 4 - 1.5f) * 400, (0.5f - i / 4) * 400), new(330), new(0.5f));
            face.Show(looks[i]);
        }
    }

    /// <summary>Portraits with the background colours of the disciplines.</summary>
    [Exhibit("creature-portraits")]
    static void Portraits(ExhibitRoom room)
    {
        var disciplines = GameTables.Shipped.Disciplines.allDisciplines;
        string[] backgrounds =
            [KorvuAppearance.None,
                .. disciplines.Select(static discipline => CardService.instance.GetCardSet(discipline.id)!.name)];
        var portraits = Looks.Select((look, i) => KorvuRenderer.Instance.GenerateKorvu(
            new(look) { background = backgrounds[i % backgrounds.Length] })).ToList();
        // Inserted after the backgrounds were assigned, so the looks move one cell on but keep
        // their backgrounds.
        if (Exhibits.Ids.Length == 0)
            portraits.Insert(0, KorvuRenderer.Instance.GetPlaceholderKorvu());
        for (var i = 0; i < portraits.Count; i++)
            room.Screen.AddArea("Portrait")
                .Place(new(0.5f), new((i % 4 - 1.5f) * 440, (0.5f - i / 4) * 440), new(400), new(0.5f))
                .Object.Add<RawImage>(image => image.Texture = portraits[i]);
    }

    static List<KorvuController> ShowRow(ExhibitRoom room, int count, KorvuAnimationType animation) =>
        ShowRow(room, animation, [.. Looks.Take(count)]);

    static List<KorvuController> ShowRow(ExhibitRoom room, KorvuAnimationType animation,
        params Korvu_LocalData[] looks)
    {
        // Rows of fewer than four keep the camera distance of four, z = -8.4. Seven creatures move
        // it back to -14.7.
        var count = looks.Length;
        (room.Camera.FieldOfView, room.Camera.Object.LocalPosition) = (24, new(0, 1.3f, -2.1f * Math.Max(count, 4)));
        var creatures = new List<KorvuController>();
        for (var i = 0; i < count; i++)
        {
            // Blocks until the task is done, so that the build below does not overtake it.
            TraitMeshes.CreateAll(looks[i]).Wait();
            // The row is centred on x = 0. Four creatures stand 1.7 * 4 / 5 = 1.36 apart, from
            // -2.04 to 2.04. From five on, the gap stays 1.7.
            var creature = KorvuModel.CreateTemplate(KorvuAreas.MainMenu, startingState: animation)
                .Instantiate<KorvuController>();
            (creature.Object.LocalPosition, creature.Object.LocalAngles) =
                (new((i - (count - 1) / 2f) * 1.7f * MathF.Min(1, count / 5f), 0, 0), new(0, 180 - 16, 0));
            creature.KorvuBuilderManager.BuildFullKorvu(looks[i], force: false);
            creatures.Add(creature);
        }
        return creatures;
    }

    static Korvu_LocalData CreateLook(string fur, string eyes, string mouth, string clothes, string headwear,
        string accessory) => new()
        { fur = fur, eyes = eyes, mouth = mouth, clothes = clothes, headwear = headwear, accessory = accessory };
}
