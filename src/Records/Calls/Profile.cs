/*
 * Holds the creation time and the language that answer GetProfile.
 */
namespace Korvu.Records.Calls;

public sealed record Profile(DateTime Created, string Language);
