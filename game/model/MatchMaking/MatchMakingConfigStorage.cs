/*
 * Binds the generic CurrentConfigStorage to MatchMakingConfig, adding no members itself.
 */
namespace Grimtread.Model.MatchMaking;

public sealed class MatchMakingConfigStorage : CurrentConfigStorage<MatchMakingConfig>;
