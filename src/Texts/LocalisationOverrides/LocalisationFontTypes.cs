namespace LocalisationOverrides;

/// <summary>The text styles for which a language can have its own font.</summary>
public enum LocalisationFontTypes
{
    Default = 0,
    Header1 = 1,
    Header2 = 2,
    Header3 = 3,
    Header4 = 4,
    Header5 = 5,
    Header6 = 6,
    Header7 = 7,
    Header8 = 8,
    Header9 = 9,
    Header10 = 10,
    Body = 11,
    Header11 = 12,
    Header12 = 13,
    Header13 = 14,
    Header14 = 15,
    Header15 = 16,
    Header16 = 17,
    Header17 = 18,
    Header18 = 19,
    Header19 = 20,
    Header20 = 21,
}
