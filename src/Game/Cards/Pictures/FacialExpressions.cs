/*
 * Holds the faces that CardArtist looks up by the mood column of a card's row: CreateAppearance
 * takes the eyes and mouth, and Paint puts the mood on the pose.
 */
using Korvu.Game.Creatures;

namespace Korvu.Game.Cards.Pictures;

/// <summary>
/// The lookups use the indexer, which throws for a missing key, so a row that shows a Korvu must
/// name one of these entries in the same spelling.
/// </summary>
static class FacialExpressions
{
    /// <summary>If there is a mood, it replaces the mouth and in most cases the eyes.</summary>
    public static IReadOnlyDictionary<string, (string Eyes, string Mouth, Mood Mood)> All { get; } =
        new Dictionary<string, (string, string, Mood)>
        {
            // Eyes and mouth matter even next to a mood, because Paint leaves the mood out for
            // cards about eyes or a mouth. Laughing then starts from Bright and Grin.
            ["Happy"] = ("Bright", "Grin", Mood.None), ["Laughing"] = ("Bright", "Grin", Mood.Joy),
            ["Eager"] = ("Bright", "TongueOut", Mood.None),
            ["Sweet"] = ("Puppy", "Grin", Mood.None), ["Amazed"] = ("Starry", "Grin", Mood.None),
            ["Hungry"] = ("Starry", "Drool", Mood.None),
            ["Proud"] = ("Focused", "Smirk", Mood.None), ["Cheeky"] = ("Wink", "Smirk", Mood.None),
            ["Calm"] = ("Sleepy", "Smirk", Mood.None),
            ["Stern"] = ("Focused", "Pout", Mood.None), ["Angry"] = ("Fierce", "Growl", Mood.None),
            ["Fierce"] = ("Fierce", "Fangs", Mood.None),
            ["Straining"] = ("Fierce", "Growl", Mood.Effort), ["Shouting"] = ("Fierce", "Howl", Mood.Shouting),
            ["Singing"] = ("Bright", "Howl", Mood.Singing),
            ["Sad"] = ("Teary", "Pout", Mood.Sad), ["Worried"] = ("Teary", "Pout", Mood.None),
            ["Begging"] = ("Puppy", "Pout", Mood.None),
            ["Hurt"] = ("Crossed", "Pout", Mood.Hurt), ["Silly"] = ("Crossed", "TongueOut", Mood.None),
            ["Sleepy"] = ("Sleepy", "Pout", Mood.None),
            ["Shocked"] = ("OddPair", "Howl", Mood.None),
        };
}
