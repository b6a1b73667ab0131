using Korvu.Engine.Audio;
using Korvu.Engine.Storage;
using Korvu.Records.Content;

namespace Korvu.Game.Audio;

/// <summary>
/// Creates the sounds of each card. The card's set decides which material is heard, such as metal or cloth. Strong
/// cards sound lower than weak ones.
/// </summary>
static class CardSounds
{
    const string DefaultCategory = "Sfx";

    static readonly Dictionary<int, DisciplineAudio?> DisciplinesByCardSet = new()
    {
        [88] = DisciplineAudio.RadeRidaz, [89] = DisciplineAudio.TaekwonDoje, [90] = DisciplineAudio.BiteThai,
        [91] = DisciplineAudio.WoofChun, [92] = DisciplineAudio.Grellkai, [93] = DisciplineAudio.Shyjitsu,
    };

    public static void Register()
    {
        foreach (var card in GameTables.Shipped.CardCatalogue)
        {
            var key = $"{card.cardSetID}_{card.currentId}";
            Resources.Register(StaticAudioLoadingManager.prefixAudioResourceFolder + key,
                () => new Template(key, sceneObject => AddSounds(sceneObject, key, card)));
        }
    }

    static void AddSounds(SceneObject sceneObject, string key, PlayfabCardData card)
    {
        var material = GameTables.Shipped.CardSetLooks[card.cardSetID].Sound;
        var strength = card.stats.Select(stat => stat.originalValue).DefaultIfEmpty(0).Max();
        var discipline = DisciplinesByCardSet.GetValueOrDefault(card.cardSetID);
        var category = discipline?.ToString() ?? DefaultCategory;
        var playSound = new AudioItem("Play_" + key, category, SoundFiles.GetCardRecordings($"Play{material}"));
        var attackSound = new AudioItem("Attack_" + key, category, SoundFiles.GetCardRecordings($"Attack{material}"));
        foreach (var recording in playSound.SubItems.Concat(attackSound.SubItems))
            // Small differences in pitch distinguish cards of the same strength.
            recording.PitchShift = Math.Clamp(3 - strength, -6, 3) + card.currentId % 5 * 0.3f;
        sceneObject.Add<AudioBank>(bank => bank.Categories.Add(new AudioCategory(category, [playSound, attackSound])));
        if (discipline is { } disciplineAudio)
            sceneObject.Add<DisciplineEcho>(echo => (echo.Discipline, echo.Cost) =
                (disciplineAudio, card.costs.Select(cost => cost.value).FirstOrDefault()));
        // Plays this sound as soon as the sounds of the card are loaded.
        sceneObject.Add<Au_SentToATK_OnEnable>(trigger => trigger.atkString = playSound.Id);
    }
}
