namespace Korvu.Records;

/// <summary>The languages of the game, named as in the header of the string table.</summary>
public enum LocLanguages { English = 0, German = 1, Italian = 2, Spanish = 3, Hindi = 4 }
