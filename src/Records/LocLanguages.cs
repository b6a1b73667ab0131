/*
 * Numbers the languages by their position in TextRow.Translations, so German is index 1.
 */
namespace Korvu.Records;

public enum LocLanguages { English = 0, German = 1, Italian = 2, Spanish = 3, Hindi = 4 }
