using System.Text;
using System.Text.RegularExpressions;

namespace Korvu.Engine.Audio.Voices;

/// <summary>
/// Translates a text into the language of the Korvu, which players can learn: a word always has the same syllables.
/// </summary>
static partial class Language
{
    static readonly Dictionary<char, string> LettersByVowel = new()
    {
        ['a'] = "aàआअाα", ['e'] = "eएऐेैæ", ['i'] = "iyइईिी", ['o'] = "oओऔोौø", ['u'] = "uwउऊुू",
    };

    public static List<Syllable> Translate(string text)
    {
        var allSyllables = new List<Syllable>();
        foreach (Match sentence in SentencePattern().Matches(text))
        {
            var (words, punctuation) = (sentence.Groups[1].Value, sentence.Groups[2].Value);
            var isExcited = punctuation.Contains('!');
            var syllables = new List<Syllable>();
            foreach (Match token in TokenPattern().Matches(words))
                if (char.IsPunctuation(token.Value[0]))
                    syllables.Add(new(SyllableKind.Pause, LengthFactor: 1.1));
                else if (token.Value.ToLowerInvariant().Trim('z') == "" && token.Length > 1)
                    syllables.Add(new(SyllableKind.Snore));
                else
                    syllables.AddRange(TranslateWord(token.Value.ToLowerInvariant()));

            var spokenCount = syllables.Count(syllable => syllable.Kind == SyllableKind.Spoken);
            for (int i = 0, spokenIndex = 0; i < syllables.Count; i++)
            {
                if (syllables[i].Kind != SyllableKind.Spoken)
                    continue;
                var sentencePitch = (isExcited ? 5 : 2) - 4.0 * spokenIndex / Math.Max(1, spokenCount);
                var isLastSpoken = ++spokenIndex == spokenCount;
                syllables[i] = syllables[i] with
                {
                    PitchOffset = syllables[i].PitchOffset + sentencePitch,
                    EndPitchOffset = syllables[i].EndPitchOffset + sentencePitch,
                    VolumeFactor = syllables[i].VolumeFactor * (isExcited ? 1.3 : 1),
                };
                if (!isLastSpoken)
                    continue;
                syllables[i] = punctuation switch
                {
                    _ when isExcited => syllables[i] with
                    {
                        Kind = SyllableKind.Bark,
                        PitchOffset = 4,
                        EndPitchOffset = -3,
                        VolumeFactor = 1.6,
                    },
                    _ when punctuation.Contains('?') =>
                        syllables[i] with { EndPitchOffset = 9, LengthFactor = syllables[i].LengthFactor * 1.5 },
                    _ when punctuation.Contains("..") || punctuation.Contains('…') =>
                        syllables[i] with
                        {
                            EndPitchOffset = syllables[i].EndPitchOffset - 2,
                            LengthFactor = 2.4,
                            VolumeFactor = 0.8,
                        },
                    _ => syllables[i] with
                    {
                        EndPitchOffset = syllables[i].EndPitchOffset - 4,
                        LengthFactor = syllables[i].LengthFactor * 1.4,
                    },
                };
            }
            allSyllables.AddRange(syllables);
            allSyllables.Add(new(SyllableKind.Pause, LengthFactor: punctuation.Contains("..") ? 3.2 : 2.2));
        }
        if (allSyllables.Count > 0)
            allSyllables.RemoveAt(allSyllables.Count - 1);
        return allSyllables;
    }

    static IEnumerable<Syllable> TranslateWord(string word)
    {
        var syllables = new List<Syllable>();
        var consonant = ' ';
        var isAfterVowel = false;
        var lettersWithoutAccents = word.Normalize(NormalizationForm.FormD)
            .Where(letter => !(letter is >= '\u0300' and <= '\u036f'));
        foreach (var letter in lettersWithoutAccents)
        {
            var vowel = LettersByVowel.FirstOrDefault(pair => pair.Value.Contains(letter)).Key;
            var isVowelLetterUsedAsConsonant =
                letter is 'w' or 'y' && word.Length > 1 && syllables.Count == 0 && consonant == ' ';
            // A Hindi consonant is a syllable with "a". A sign after it can change the vowel or remove the syllable.
            if (letter is >= '\u0915' and <= '\u0939')
                syllables.Add(new(SyllableKind.Spoken, 'a', ChooseConsonant(letter)));
            else if (letter is >= '\u093e' and <= '\u094c' && vowel != 0 && syllables.Count > 0)
                syllables[^1] = syllables[^1] with { Vowel = vowel };
            else if (letter == '\u094d' && syllables.Count > 0)
                syllables.RemoveAt(syllables.Count - 1);
            else if (char.IsDigit(letter) || letter > '\u0980')
                syllables.Add(new(SyllableKind.Spoken, "aeiou"[letter % 5], ChooseConsonant(letter)));
            else if (vowel != 0 && !isVowelLetterUsedAsConsonant)
            {
                if (!isAfterVowel)
                    syllables.Add(new(SyllableKind.Spoken, vowel, consonant));
                else
                    syllables[^1] = syllables[^1] with { LengthFactor = 1.2 };
                (consonant, isAfterVowel) = (' ', true);
                continue;
            }
            else if (char.IsLetter(letter))
                consonant = ChooseConsonant(letter);
            isAfterVowel = false;
        }
        if (syllables.Count == 0)
            syllables.Add(new(SyllableKind.Spoken, Vowel: 'u', Consonant: 'm', LengthFactor: 0.8));

        var wordHash = word.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter));
        for (var i = 0; i < syllables.Count; i++)
        {
            var pitchOffset = ((wordHash >> (i * 3)) & 7) / 3.5 - 1;
            var isStressed = i == 0 && word.Length > 3;
            syllables[i] = syllables[i] with
            {
                PitchOffset = pitchOffset + (isStressed ? 1.2 : 0),
                EndPitchOffset = -pitchOffset * 0.6,
                VolumeFactor = isStressed ? 1.15
                    : word.Length < 4 ? 0.8 : 0.95,
                LengthFactor = syllables[i].LengthFactor * (isStressed ? 1.15 : 0.92),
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

    [GeneratedRegex(@"([^.!?…।]+)([.!?…।]*)")] private static partial Regex SentencePattern();
    [GeneratedRegex(@"[\p{L}\p{M}\p{N}'’]+|[,;:–—]")] private static partial Regex TokenPattern();
}
