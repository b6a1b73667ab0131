using System.Text;
using System.Text.RegularExpressions;

namespace Korvu.Engine.Audio.Voices;

/// <summary>
/// Translates a text into the language of the creatures, with the same rhythm and intonation. The same word always
/// sounds the same, so players can learn a few words.
/// </summary>
static partial class Language
{
    static readonly Dictionary<char, string> lettersByVowel = new()
    {
        ['a'] = "aàआअाα", ['e'] = "eएऐेैæ", ['i'] = "iyइईिी", ['o'] = "oओऔोौø", ['u'] = "uwउऊुू",
    };

    public static List<Syllable> Translate(string text)
    {
        var result = new List<Syllable>();
        foreach (Match sentence in Sentences().Matches(text))
        {
            var punctuation = sentence.Groups[2].Value;
            var isExcited = punctuation.Contains('!');
            var syllables = new List<Syllable>();
            foreach (Match token in Tokens().Matches(sentence.Groups[1].Value))
                if (char.IsPunctuation(token.Value[0]))
                    syllables.Add(new(SyllableKind.Pause, Length: 1.1));
                else if (token.Value.ToLowerInvariant().Trim('z') == "" && token.Length > 1)
                    syllables.Add(new(SyllableKind.Snore));
                else
                    syllables.AddRange(TranslateWord(token.Value.ToLowerInvariant()));

            // The pitch falls during a sentence. The punctuation changes the sound of the last syllable.
            var spokenCount = syllables.Count(syllable => syllable.Kind == SyllableKind.Spoken);
            for (int i = 0, spokenIndex = 0; i < syllables.Count; i++)
            {
                if (syllables[i].Kind != SyllableKind.Spoken)
                    continue;
                var sentencePitch = (isExcited ? 5 : 2) - 4.0 * spokenIndex / Math.Max(1, spokenCount);
                var isLast = ++spokenIndex == spokenCount;
                syllables[i] = syllables[i] with
                {
                    PitchOffset = syllables[i].PitchOffset + sentencePitch,
                    EndPitchOffset = syllables[i].EndPitchOffset + sentencePitch,
                    Volume = syllables[i].Volume * (isExcited ? 1.3 : 1),
                };
                if (!isLast)
                    continue;
                syllables[i] = punctuation switch
                {
                    _ when isExcited => syllables[i] with
                    {
                        Kind = SyllableKind.Bark,
                        PitchOffset = 4,
                        EndPitchOffset = -3,
                        Volume = 1.6,
                    },
                    _ when punctuation.Contains('?') =>
                        syllables[i] with { EndPitchOffset = 9, Length = syllables[i].Length * 1.5 },
                    _ when punctuation.Contains("..") || punctuation.Contains('…') =>
                        syllables[i] with
                        {
                            EndPitchOffset = syllables[i].EndPitchOffset - 2,
                            Length = 2.4,
                            Volume = 0.8,
                        },
                    _ => syllables[i] with
                    {
                        EndPitchOffset = syllables[i].EndPitchOffset - 4,
                        Length = syllables[i].Length * 1.4,
                    },
                };
            }
            result.AddRange(syllables);
            result.Add(new(SyllableKind.Pause, Length: punctuation.Contains("..") ? 3.2 : 2.2));
        }
        if (result.Count > 0)
            result.RemoveAt(result.Count - 1);
        return result;
    }

    static IEnumerable<Syllable> TranslateWord(string word)
    {
        var syllables = new List<Syllable>();
        var consonant = ' ';
        var followsVowel = false;
        foreach (var letter in word.Normalize(NormalizationForm.FormD)
            .Where(letter => !(letter is >= '\u0300' and <= '\u036f')))
        {
            var vowel = lettersByVowel.FirstOrDefault(pair => pair.Value.Contains(letter)).Key;
            var isHindiConsonant = letter is >= '\u0915' and <= '\u0939';
            var isConsonantWOrY =
                letter is 'w' or 'y' && !followsVowel && word.Length > 1 && syllables.Count == 0 && consonant == ' ';
            // A Hindi consonant contains an "a". The next character can remove this vowel or replace it.
            if (letter == '\u094d' && syllables.Count > 0)
                syllables.RemoveAt(syllables.Count - 1);
            else if (letter is >= '\u093e' and <= '\u094c' && vowel != 0 && syllables.Count > 0)
                syllables[^1] = syllables[^1] with { Vowel = vowel };
            else if (char.IsDigit(letter) || isHindiConsonant || letter > '\u0980')
                syllables.Add(
                    new(SyllableKind.Spoken, isHindiConsonant ? 'a' : "aeiou"[letter % 5], ChooseConsonant(letter)));
            else if (vowel != 0 && !isConsonantWOrY)
            {
                if (!followsVowel)
                    syllables.Add(new(SyllableKind.Spoken, vowel, consonant));
                else
                    syllables[^1] = syllables[^1] with { Length = 1.2 };
                (consonant, followsVowel) = (' ', true);
                continue;
            }
            else if (char.IsLetter(letter))
                consonant = ChooseConsonant(letter);
            followsVowel = false;
        }
        if (syllables.Count == 0)
            syllables.Add(new(SyllableKind.Spoken, 'u', 'm', Length: 0.8));

        // The pitch depends on the letters, so that a word always sounds the same.
        var hash = word.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter));
        for (var i = 0; i < syllables.Count; i++)
        {
            var pitch = ((hash >> (i * 3)) & 7) / 3.5 - 1;
            var isStressed = i == 0 && word.Length > 3;
            syllables[i] = syllables[i] with
            {
                PitchOffset = pitch + (isStressed ? 1.2 : 0),
                EndPitchOffset = -pitch * 0.6,
                Volume = isStressed ? 1.15
                    : word.Length < 4 ? 0.8 : 0.95,
                Length = syllables[i].Length * (isStressed ? 1.15 : 0.92),
            };
        }
        syllables[^1] = syllables[^1] with { EndsWithBreath = "ptkfsxc".Contains(word[^1]) };
        return syllables;
    }

    static char ChooseConsonant(char letter) => letter switch
    {
        'm' or 'n' => 'm',
        'r' or 'l' => 'r',
        'p' or 'b' or 'f' or 'v' or 'w' => 'w',
        't' or 'd' or 's' or 'z' or 'c' or 'y' or 'j' => 'y',
        <= 'z' => 'h',
        _ => "mrwyh"[letter % 5],
    };

    [GeneratedRegex(@"([^.!?…।]+)([.!?…।]*)")] private static partial Regex Sentences();
    [GeneratedRegex(@"[\p{L}\p{M}\p{N}'’]+|[,;:–—]")] private static partial Regex Tokens();
}
