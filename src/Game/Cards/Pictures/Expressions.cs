/*
 * Maps the name of an expression to a pair of eyes, a mouth and a mood, in a table that is built
 * once and read by key; names are case-sensitive, and the indexer throws for an unknown one.
 */
using Korvu.Game.Creatures;

namespace Korvu.Game.Cards.Pictures;

/// <summary>The facial expressions that a card can request: a mood, or a combination of eyes and mouth.</summary>
static class Expressions
{
    public static IReadOnlyDictionary<string, (string Eyes, string Mouth,
        Mood Mood)> All
    { get; } = new Dictionary<string, (string, string, Mood)>
    {
        // Some entries differ in nothing but the mood: Angry and Straining share Fierce eyes and a
        // Growl, as Sad and Worried share Teary eyes and a Pout. The indexer syntax lets a
        // repeated name silently replace the earlier entry.
        ["Happy"] = ("Bright", "Grin", Mood.Own), ["Laughing"] = ("Bright", "Grin", Mood.Joy),
        ["Eager"] = ("Bright", "TongueOut", Mood.Own),
        ["Sweet"] = ("Puppy", "Grin", Mood.Own), ["Amazed"] = ("Starry", "Grin", Mood.Own),
        ["Hungry"] = ("Starry", "Drool", Mood.Own),
        ["Proud"] = ("Focused", "Smirk", Mood.Own), ["Cheeky"] = ("Wink", "Smirk", Mood.Own),
        ["Calm"] = ("Sleepy", "Smirk", Mood.Own),
        ["Stern"] = ("Focused", "Pout", Mood.Own), ["Angry"] = ("Fierce", "Growl", Mood.Own),
        ["Fierce"] = ("Fierce", "Fangs", Mood.Own),
        ["Straining"] = ("Fierce", "Growl", Mood.Effort), ["Shouting"] = ("Fierce", "Howl", Mood.Shouting),
        ["Singing"] = ("Bright", "Howl", Mood.Singing),
        ["Sad"] = ("Teary", "Pout", Mood.Sad), ["Worried"] = ("Teary", "Pout", Mood.Own),
        ["Begging"] = ("Puppy", "Pout", Mood.Own),
        ["Hurt"] = ("Crossed", "Pout", Mood.Hurt), ["Silly"] = ("Crossed", "TongueOut", Mood.Own),
        ["Sleepy"] = ("Sleepy", "Pout", Mood.Own),
        ["Shocked"] = ("OddPair", "Howl", Mood.Own),
    };
}
