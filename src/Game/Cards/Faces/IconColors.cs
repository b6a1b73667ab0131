/*
 * Gives an icon its accent colour, which IconFigure.Paint uses for its dark layer, gradients and
 * details. Choose looks up the parts of the icon's name in ColorsByWord, and the first known word
 * decides. If there is none, it picks from FallbackColors, leaving out hues too close to the card
 * set's frame or glow. The tables are built once and then only read, and the result depends on
 * nothing but the name and the look, so an icon keeps its colour between runs.
 */
using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Chooses the colour of an icon by the words in its name: a fox is orange, and ice is blue.</summary>
static class IconColors
{
    /// <summary>
    /// These fields must stay above the tables. Static fields are initialised in the order of the
    /// text, so the tables would otherwise copy empty colours.
    /// </summary>
    static readonly SKColor Orange = new(255, 140, 50), Red = new(240, 78, 78), Gold = new(255, 196, 48),
        Green = new(110, 200, 92), Blue = new(84, 178, 255), Steel = new(150, 172, 206), Brown = new(202, 140, 88),
        Pink = new(255, 136, 186), Violet = new(172, 130, 255), Bone = new(236, 214, 172), Teal = new(52, 204, 184);

    /// <summary>
    /// A word that is in several rows keeps the colour of the first, because DistinctBy drops the
    /// later pairs. Without it, ToDictionary would throw on a repeated word. Separate words by one
    /// space, since Split turns a double space into an empty word.
    /// </summary>
    static readonly Dictionary<string, SKColor> ColorsByWord = new (SKColor Color, string Words)[]
    {
        (Orange, "fox fire campfire fireplace flame tiger lion lava volcano burning basket ball sunset dragon chicken"),
        (Orange, "noodles cat feline ketchup firework"),
        (Red, "heart hearts boxing apple cherry chili raddish rose lips imp devil tongue punch punching aid mailbox"),
        (Red, "stop speaker octopus umbrella bandana curtains kimono hot"),
        (Gold, "star sun sunbeams sunrise gold crown lightning thunder thunderball electric chain bell bee banana"),
        (Gold, "cash medal treasure holy trophy podium carillon gong comet spark light bulb candle angel popcorn"),
        (Gold, "piggy grail fried duck daisy trumpet throne"),
        (Green, "leaf leaves tree oak sprout shamrock bamboo beanstalk vines cactus tortoise frog croc pickle peas"),
        (Green, "herbs forest palm growth dinosaur totem ursa willow sprig robin valley"),
        (Blue, "ice snow snowflake snowman water wave droplets rain raining whale bubbles bathtub spray skis skate"),
        (Blue, "winter jacket cloud wind whirlwind fountain steam bottle life buoy sailor sparrow plug trousers"),
        (Blue, "shinto crystal"),
        (Steel, "sword katana knife axe shield armor helm helmet knight knee elbow shears saw hammer screwdriver"),
        (Steel, "cannon gear anchor robot microchip rocket pan pot saucepan cauldron whistle stone rock wall"),
        (Steel, "telescope elephant mammoth rake shoulder chest locomotive magnet wrecking bomb"),
        (Brown, "wood wooden stick planks beam log barrel fence table chair stool dog hound labrador basset bear"),
        (Brown, "beaver hiking deer stag squirrel horse camel owl coffee cookie gingerbread treehouse house barn boot"),
        (Brown, "branch guitar banjo drum mustache beard sasquatch monkey moai scarecrow broom pilot saloon"),
        (Pink, "flower lotus cake cupcake cream candy lollipop sweet pig love smitten ballerina baby fairy balloon"),
        (Pink, "marshmallows party cheerful blanket pillow"),
        (Violet, "magic magick wizard warlock potion ghost spirit moon night portal third psychic ninja cloak"),
        (Violet, "invisible mask secret dream hood smoke shadows hypno bat swirl"),
        (Bone, "bone bones skull fangs teeth incisors bread rice dumpling egg wool yarn towel paper papers scroll"),
        (Bone, "book notebook newspaper letter envelope meal bandaged paw sandwich"),
        (Teal, "flask test tubes headphones skateboard kite jet ufo propeller biplane running shoe camera disc"),
        (Teal, "cassette musical"),
    }.SelectMany(row => row.Words.Split(' ').Select(word => (word, row.Color)))
    .DistinctBy(pair => pair.word).ToDictionary();

    static readonly SKColor[] FallbackColors = [Red, Gold, Green, Teal, Blue, Violet, Pink];

    public static SKColor Choose(string icon, CardSetLook look)
    {
        // Only whole words of the same case match. "fire-flower" is orange, because fire comes
        // before flower.
        foreach (var word in icon.Split('-'))
            if (ColorsByWord.TryGetValue(word, out var color))
                return color;
        var (frameColor, glowColor) = (SKColor.Parse(look.FrameColor), SKColor.Parse(look.GlowColor));
        var contrastingColors = Array.FindAll(FallbackColors, color => GetDegreesBetweenHues(color, frameColor) > 45
            && GetDegreesBetweenHues(color, glowColor) > 30);
        // A sum of character codes is the same in every run, unlike string.GetHashCode. With all
        // seven colours left, "ab" gives 97 + 98 = 195, and 195 % 7 = 6 selects Pink.
        var nameHash = icon.Sum(letter => letter);
        return contrastingColors.Length == 0 ? FallbackColors[0]
            : contrastingColors[nameHash % contrastingColors.Length];
    }

    /// <summary>
    /// Takes the shorter way round the colour circle, so the result is from 0 to 180. Hues of 350
    /// and 10 are 340 apart, and 180 - |340 - 180| gives 20.
    /// </summary>
    static float GetDegreesBetweenHues(SKColor a, SKColor b)
    {
        a.ToHsv(out var hue, out _, out _);
        b.ToHsv(out var otherHue, out _, out _);
        return 180 - MathF.Abs(MathF.Abs(hue - otherHue) - 180);
    }
}
